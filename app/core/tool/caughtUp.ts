/** Makes work that runs once at a time. However often it is called meanwhile, it runs once more afterwards. */
export const caughtUp = (work: () => Promise<unknown>) => {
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
