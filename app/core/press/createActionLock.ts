import { error } from '#/core/error/error'
import { LoadingOverlay, OVERLAY_TIMEOUT_MS } from '#/core/feedback/LoadingOverlay'
import { logDroppedPress } from '#/core/log/logDroppedPress'
import { lastPress } from '#/platform/lastPress'

let running = 0
/** Whether any such work is going on. */
export const isActionRunning = () => running > 0

/**
 * Makes a gate for what presses set off: it lets one piece of work through at a time, drops what comes meanwhile, and
 * tells the person of a failure; then, as for what it dropped, there is no answer. Where the work is `repeatable`, it
 * holds the gate no longer than a timeout: not for what must never be done twice, such as a save.
 */
export const createActionLock = (kind?: 'repeatable') => {
  let isBusy = false
  let since = 0
  let isShown = false
  const free = () => {
    isBusy = false
  }
  return async <Result>(work: () => Promise<Result>): Promise<Result | undefined> => {
    if (isBusy) {
      logDroppedPress('oneAtATime: the last one is still at work')
      // Whoever presses again after that time sees that it still goes on.
      isShown ||= Date.now() - since > OVERLAY_TIMEOUT_MS
      if (isShown) LoadingOverlay.show()
      return undefined
    }
    isBusy = true
    since = Date.now()
    running++
    const noteEnd = lastPress.follow()
    const timer = kind && setTimeout(free, OVERLAY_TIMEOUT_MS)
    try {
      return await work()
    } catch (failure) {
      await error.perform(failure)
      return undefined
    } finally {
      clearTimeout(timer)
      running--
      noteEnd()
      if (isShown) LoadingOverlay.hide()
      isShown = false
      free()
    }
  }
}
