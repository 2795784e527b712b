/** One clock for every button of the app: what is pressed too soon after another press is dropped. */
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
