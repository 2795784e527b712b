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
  addEventListener('pointerup', () => setTimeout(() => removeEventListener('click', drop, true), CLICK_DELAY_MS), {
    once: true,
  })
}
