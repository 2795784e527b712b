/** A mouse that has dragged something clicks it when it lets go. */
export const dropClick = () => {
  const drop = (click: MouseEvent) => {
    click.stopPropagation()
    click.preventDefault()
  }
  addEventListener('click', drop, { capture: true, once: true })
  addEventListener('pointerup', () => setTimeout(() => removeEventListener('click', drop, true)), { once: true })
}
