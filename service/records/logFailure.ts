import { isDiskFull } from './dataFolder.ts'

const MINUTE = 60_000
let namedAt = Number.NEGATIVE_INFINITY

/** Once a minute. Without a timer, which would keep a stopped service running. */
const logFullDisk = () => {
  if (performance.now() - namedAt < MINUTE) return
  namedAt = performance.now()
  console.error('The disk is full: nothing can be saved.')
}

/** Logs an internal error. A full disk fails each request, and may hold the log, too: it is named once a minute. */
export const logFailure = (what: string, error: unknown) =>
  isDiskFull(error) ? logFullDisk() : console.error(what, error)
