/** Lets what has been set off, and nobody waits for, run to its end. */
export const settled = (milliseconds = 0) => new Promise(done => setTimeout(done, milliseconds))
