/** Minimum delta of a mouse wheel's step. Touchpads send smaller ones and need no help. */
const LEAST = 50

const isNotch = ({ deltaY, deltaMode }: WheelEvent) =>
  deltaMode === WheelEvent.DOM_DELTA_LINE || Math.abs(deltaY) >= LEAST

/** Calls back for each step of a mouse wheel over a list, with 1 for down and -1 for up, and prevents the scroll. */
export const onWheelStep = (list: unknown, listener: (by: number) => void) => {
  if (!(list instanceof HTMLElement)) return () => {}
  const turned = (event: WheelEvent) => {
    if (!isNotch(event) || event.ctrlKey) return
    event.preventDefault()
    listener(Math.sign(event.deltaY))
  }
  // Only a non-passive listener can prevent the scroll.
  list.addEventListener('wheel', turned, { passive: false })
  return () => list.removeEventListener('wheel', turned)
}
