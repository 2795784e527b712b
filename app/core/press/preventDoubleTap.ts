import { logDroppedPress } from '#/core/log/logDroppedPress'
import { createActionLock } from './createActionLock'

/** Maximum time between the presses of a double tap. */
const DOUBLE_TAP_MS = 600

/**
 * Double tap guard for work that may end at once, such as opening a screen: further presses are dropped during the work
 * and for this time at least. The returned function resolves as soon as the next press counts.
 */
export const preventDoubleTap = <Args extends unknown[]>(work: (...args: Args) => unknown) => {
  const once = createActionLock()
  let pause: Promise<void> | undefined
  const rest = async () => {
    await new Promise(done => setTimeout(done, DOUBLE_TAP_MS))
    pause = undefined
  }
  return async (...args: Args) => {
    if (pause) return logDroppedPress('preventDoubleTap: the second half of a double tap')
    await once(async () => {
      pause = rest()
      await work(...args)
    })
    await pause
  }
}
