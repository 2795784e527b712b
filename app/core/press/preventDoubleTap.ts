import { logDroppedPress } from '#/core/log/logDroppedPress'
import { createActionLock } from './createActionLock'

/** The second press of a double tap comes within that time. */
const DOUBLE_TAP_MS = 600

/**
 * Guards against a double tap where the work may end at once, as when it opens a screen: a further press does nothing until
 * the work has ended, and not within that time either.
 */
export const preventDoubleTap = <Args extends unknown[]>(work: (...args: Args) => unknown) => {
  const once = createActionLock()
  let pause: Promise<void> | undefined
  const rest = async () => {
    await new Promise(done => setTimeout(done, DOUBLE_TAP_MS))
    pause = undefined
  }
  return async (...args: Args) => {
    if (pause) return logDroppedPress('pressedOnce: the second of a double tap')
    await once(async () => {
      pause = rest()
      await work(...args)
    })
    await pause
  }
}
