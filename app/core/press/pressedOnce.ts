import { oneAtATime } from './oneAtATime'

/** The second press of a double tap comes within that time. */
const DOUBLE_TAP_MS = 600

/**
 * Guards against a double tap where the work may end at once, as when it opens a screen: a further press does nothing until
 * the work has ended, and not within that time either.
 */
export const pressedOnce = <Args extends unknown[]>(work: (...args: Args) => unknown) => {
  const once = oneAtATime()
  let last = Number.NEGATIVE_INFINITY
  return async (...args: Args) => {
    if (performance.now() - last < DOUBLE_TAP_MS) return
    await once(async () => {
      last = performance.now()
      await work(...args)
    })
  }
}
