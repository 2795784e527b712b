import { delay } from 'es-toolkit/promise/delay'

/** Timeout for content that would move rows when it arrives: the rows wait no longer for it. */
export const ROWS_TIMEOUT_MS = 500

export const waitBriefly = <Known>(known: Promise<Known>) => Promise.race([known, delay(ROWS_TIMEOUT_MS)])
