import { availableParallelism, totalmem } from 'node:os'

/** Memory that a test of phones and a journey need beside each other, at most. */
const BYTES = 3 * 2 ** 30

/** Number of parallel test processes: one processor stays free, and the memory suffices. */
export const workers = Math.max(1, Math.min(availableParallelism() - 1, Math.floor(totalmem() / BYTES)))
