import { error, nav } from '#/core/ServiceHub'

/**
 * For a picker that hands its choice to a method of its opener, or that has none to hand over: it closes once, as a
 * second tap would close the screen below too. When the opener can't take the choice, the picker stays.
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
