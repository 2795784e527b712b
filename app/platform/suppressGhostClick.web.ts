import type { suppressGhostClick as phone } from './suppressGhostClick'

/** Delay of the click after the finger was lifted. */
const CLICK_DELAY_MS = 50

/** Drops ghost clicks: browsers also send a click after a drag or a long press. */
export const suppressGhostClick: typeof phone = () => {
  const drop = (click: MouseEvent) => {
    click.stopPropagation()
    click.preventDefault()
  }
  addEventListener('click', drop, { capture: true, once: true })
  const end = () => setTimeout(() => removeEventListener('click', drop, { capture: true }), CLICK_DELAY_MS)
  // Browsers fire `pointercancel` when a touch becomes a swipe, which no click follows: the next one is deliberate.
  for (const kind of ['pointerup', 'pointercancel'] as const) addEventListener(kind, end, { once: true })
}
