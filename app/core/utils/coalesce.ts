/** Coalesces calls: runs one at a time, and calls during a run cause exactly one further run. */
export const coalesce = (work: () => Promise<unknown>) => {
  let isDue = false
  let isRunning = false
  return async () => {
    isDue = true
    if (isRunning) return
    isRunning = true
    try {
      while (isDue) {
        isDue = false
        await work()
      }
    } finally {
      isRunning = false
    }
  }
}
