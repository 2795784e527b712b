import type { suppressGhostClick as phone } from './suppressGhostClick'

/** A finger's click comes that long after it has let go. */
const CLICK_DELAY_MS = 50

/** Drops a ghost click: after a drag or a long press, a browser also clicks what lies under the finger. */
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
