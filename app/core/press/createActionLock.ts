import { codeOf } from '#/core/error/CustomError'
import { error } from '#/core/error/error'
import { LoadingOverlay, OVERLAY_TIMEOUT_MS } from '#/core/feedback/LoadingOverlay'
import { logDroppedPress } from '#/core/log/logDroppedPress'
import { lastPress } from '#/platform/lastPress'

let running = 0
/** True while a pressed action is running that may close its screen. */
export const isActionRunning = () => running > 0

/**
 * Creates a lock for pressed actions: it runs one at a time, drops calls meanwhile, and shows failures; dropped and
 * failed calls resolve with undefined. A `repeatable` lock is released after a timeout: never use it for actions that
 * must not run twice, such as a save. The back button does not wait for a `row`: its screen stays open anyway. A press
 * that has confirmed a correction during a late save runs after it.
 */
export const createActionLock = (kind?: 'repeatable' | 'row') => {
  let isBusy = false
  let since = 0
  let isShown = false
  /** The last press during an action. */
  let repetition: { work: () => Promise<unknown>; at: number } | undefined
  const free = () => {
    isBusy = false
  }
  const press = async <Result>(work: () => Promise<Result>): Promise<Result | undefined> => {
    if (isBusy) {
      logDroppedPress('createActionLock: an earlier action is still running')
      // A press after that time shows the overlay, as the action is still running.
      isShown ||= Date.now() - since > OVERLAY_TIMEOUT_MS
      if (isShown) LoadingOverlay.show()
      repetition = { work, at: Date.now() }
      return undefined
    }
    isBusy = true
    since = Date.now()
    if (kind !== 'row') running++
    const noteEnd = lastPress.follow()
    const timer = kind === 'repeatable' ? setTimeout(free, OVERLAY_TIMEOUT_MS) : undefined
    let next: typeof repetition
    try {
      return await work()
    } catch (failure) {
      if (codeOf(failure) === 'E_CORRECTED') next = repetition
      await error.perform(failure)
      return undefined
    } finally {
      clearTimeout(timer)
      if (kind !== 'row') running--
      noteEnd()
      if (isShown) LoadingOverlay.hide()
      isShown = false
      free()
      repetition = undefined
      // Nothing half-written: the overlay covered forms since, and a sheet's press knows its text.
      if (next && Date.now() - next.at < OVERLAY_TIMEOUT_MS) void press(next.work)
    }
  }
  return press
}
