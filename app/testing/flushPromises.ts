/**
 * Lets what has been set off, and nobody waits for, run to its end. The pause is cut into turns: on a busy machine a
 * single timeout may be over before a chain of short ones has come to its second.
 */
export const flushPromises = async (milliseconds = 0) => {
  for (let turn = 0; turn <= milliseconds; turn++) await new Promise(done => setTimeout(done, 1))
}
