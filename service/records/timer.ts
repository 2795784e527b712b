import { logFailure } from './logFailure.ts'

/**
 * Runs work periodically. Failures, such as those of all writes on a full disk, are logged, and the next run retries:
 * an unhandled rejection would end the process.
 */
export const runEvery = (milliseconds: number, work: () => unknown) => {
  const timer = setInterval(async () => {
    try {
      await work()
    } catch (error) {
      logFailure('What is done from time to time has failed:', error)
    }
  }, milliseconds).unref()
  return () => clearInterval(timer)
}
