/** Coalesces calls: the work runs once at a time and, however often it is called meanwhile, once more afterwards. */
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
