import { error, nav } from '#/core/ServiceHub'

/**
 * Passes the choice to a method of the opener and closes the picker, once: a double tap would close the screen below,
 * too. If the opener throws, the picker stays.
 */
export const closeWith = () => {
  let isDone = false
  return (give?: () => unknown) => {
    if (isDone) return
    try {
      give?.()
      isDone = true
      nav.cancel()
    } catch (failure) {
      void error.perform(failure)
    }
  }
}
