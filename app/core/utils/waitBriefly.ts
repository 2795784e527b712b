import { delay } from 'es-toolkit/promise/delay'

/** The timeout for what would move rows when it comes: longer they do not wait for it. */
export const ROWS_TIMEOUT_MS = 500

export const waitBriefly = (known: Promise<unknown>) => Promise.race([known, delay(ROWS_TIMEOUT_MS)])
