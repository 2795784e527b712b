/** Width in points; accepts a share of the window such as "80%", which is also the default. */
export const popUpWidth = (width: number | string | undefined, window: number) => {
  if (typeof width === 'number') return width
  const text = width ?? ''
  const points = text.includes('%') ? 0 : Number(text)
  return points || (window * (Number(text.replace('%', '')) || 80)) / 100
}
