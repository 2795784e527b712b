/**
 * Does something again and again. What fails, as all that writes does on a full disk, is logged, and the next time does it:
 * unheard it would end the service.
 */
export const runEvery = (milliseconds: number, work: () => unknown) => {
  const timer = setInterval(async () => {
    try {
      await work()
    } catch (error) {
      console.error('What is done from time to time has failed:', error)
    }
  }, milliseconds).unref()
  return () => clearInterval(timer)
}
