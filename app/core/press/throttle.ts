/**
 * One clock for all buttons that use it: what is pressed too soon after another one is dropped. New ones use `oneAtATime`
 * or `pressedOnce`, which know when the work has ended.
 */
export const throttle = {
  last: 0,
  func(run: () => unknown, interval = 2000) {
    const since = Date.now() - throttle.last
    // A clock that was set back must not lock every button.
    if (since >= 0 && since <= interval) return
    run()
    throttle.last = Date.now()
  },
}
