/** A mouse wheel goes by notches of more points than that; a touchpad moves by fewer at a time, and needs no help. */
const LEAST = 50

const isNotch = ({ deltaY, deltaMode }: WheelEvent) =>
  deltaMode === WheelEvent.DOM_DELTA_LINE || Math.abs(deltaY) >= LEAST

/** Hears each notch of a mouse wheel over a list, down as 1 and up as -1; the browser does not scroll by it. */
export const onWheelStep = (list: unknown, heard: (by: number) => void) => {
  if (!(list instanceof HTMLElement)) return () => {}
  const turned = (event: WheelEvent) => {
    if (!isNotch(event) || event.ctrlKey) return
    event.preventDefault()
    heard(Math.sign(event.deltaY))
  }
  // Only such a listener may hold the browser back.
  list.addEventListener('wheel', turned, { passive: false })
  return () => list.removeEventListener('wheel', turned)
}
