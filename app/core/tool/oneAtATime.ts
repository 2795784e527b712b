/** As long as the loading overlay keeps a person from pressing again. */
const PATIENCE = 10_000

/**
 * Makes a gate that lets one piece of work through at a time and drops what comes meanwhile. Work that hangs, as on a
 * line that is gone, does not hold the gate for good.
 */
export const oneAtATime = () => {
  let isBusy = false
  const free = () => {
    isBusy = false
  }
  return async <Result>(work: () => Promise<Result>): Promise<Result | undefined> => {
    if (isBusy) return undefined
    isBusy = true
    const timer = setTimeout(free, PATIENCE)
    try {
      return await work()
    } finally {
      clearTimeout(timer)
      free()
    }
  }
}
