import { availableParallelism, totalmem } from 'node:os'

/** Memory for a test process with its service, and for what runs beside it. */
const BYTES = 3 * 2 ** 30

/** Number of parallel test processes: one processor stays free, and the memory suffices. */
export const workers = Math.max(1, Math.min(availableParallelism() - 1, Math.floor(totalmem() / BYTES)))

/** Journeys need less than half a processor and 500 MB. */
const JOURNEYS_PER_WORKER = 1

/** Number of parallel journeys: two even with a single worker. */
export const parallelJourneys = Math.max(2, Math.floor(workers * JOURNEYS_PER_WORKER))
