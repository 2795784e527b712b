/** As long as the loading overlay keeps a person from pressing again. */
export const PATIENCE = 10_000

const sign = { show() {}, hide() {} }
/** What shows that something is still going on to whoever presses again after that time. */
export const showWork = (by: typeof sign) => void Object.assign(sign, by)

let running = 0
/** Whether any such work is going on. */
export const isAtWork = () => running > 0

/**
 * Makes a gate that lets one piece of work through at a time and drops what comes meanwhile. With a `patience`, in
 * milliseconds, work that hangs does not hold the gate for good: not for what must never be done twice, such as a save.
 */
export const oneAtATime = (patience?: number) => {
  let isBusy = false
  let since = 0
  let isShown = false
  const free = () => {
    isBusy = false
  }
  return async <Result>(work: () => Promise<Result>): Promise<Result | undefined> => {
    if (isBusy) {
      isShown ||= Date.now() - since > PATIENCE
      if (isShown) sign.show()
      return undefined
    }
    isBusy = true
    since = Date.now()
    running++
    const timer = patience === undefined ? undefined : setTimeout(free, patience)
    try {
      return await work()
    } finally {
      clearTimeout(timer)
      running--
      if (isShown) sign.hide()
      isShown = false
      free()
    }
  }
}
