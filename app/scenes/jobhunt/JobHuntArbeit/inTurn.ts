import { delay } from 'es-toolkit/promise/delay'

/**
 * A throttle for requests: the first may go out at once, the next ones that long after it. Of those that wait only the
 * last may go out; the others are told so.
 */
export const inTurn = (pauseMs: number) => {
  let latest = 0
  let last = Number.NEGATIVE_INFINITY
  return async () => {
    const turn = ++latest
    // By a clock that nobody can set.
    const early = last + pauseMs - performance.now()
    if (early > 0) await delay(early)
    if (turn !== latest) return false
    last = performance.now()
    return true
  }
}
