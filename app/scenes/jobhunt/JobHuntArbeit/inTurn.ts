import { delay } from 'es-toolkit/promise/delay'

/**
 * Throttle: the first request is sent at once, further ones after a pause. Of several waiting ones only the last is
 * sent; the others resolve with false.
 */
export const inTurn = (pauseMs: number) => {
  let latest = 0
  let last = Number.NEGATIVE_INFINITY
  return async () => {
    const turn = ++latest
    // Monotonic clock.
    const early = last + pauseMs - performance.now()
    if (early > 0) await delay(early)
    if (turn !== latest) return false
    last = performance.now()
    return true
  }
}
