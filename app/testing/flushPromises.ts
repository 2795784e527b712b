/**
 * Flushes pending promises and timers. Waits in several steps: on a busy machine a single timeout may fire before a
 * chain of short ones has finished.
 */
export const flushPromises = async (milliseconds = 0) => {
  for (let turn = 0; turn <= milliseconds; turn++) await new Promise(done => setTimeout(done, 1))
}
