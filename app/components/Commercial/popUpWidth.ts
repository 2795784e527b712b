/** Points, or a share of the window such as "80%", which also stands for what says nothing. */
export const popUpWidth = (width: number | string | undefined, window: number) => {
  if (typeof width === 'number') return width
  const text = width ?? ''
  const points = text.includes('%') ? 0 : Number(text)
  return points || (window * (Number(text.replace('%', '')) || 80)) / 100
}
