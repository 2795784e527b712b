/**
 * Coalesces calls: runs one at a time, and calls during a run cause exactly one further run, even if the first one
 * fails.
 */
export const coalesce = (work: () => Promise<unknown>) => {
  let isDue = false
  let isRunning = false
  const run = async () => {
    if (isRunning) {
      isDue = true
      return
    }
    isDue = false
    isRunning = true
    try {
      await work()
    } finally {
      isRunning = false
      if (isDue) await run()
    }
  }
  return run
}
