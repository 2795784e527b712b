import { isDiskFull } from './dataFolder.ts'

const MINUTE = 60_000
let loggedAt = Number.NEGATIVE_INFINITY

/** Logs it at most once a minute, without a timer: that would keep a stopped service running. */
const logFullDisk = () => {
  if (performance.now() - loggedAt < MINUTE) return
  loggedAt = performance.now()
  console.error('The disk is full: nothing can be saved.')
}

/** Logs an internal error. A full disk fails each request, and may hold the log, too: it is named once a minute. */
export const logFailure = (what: string, error: unknown) =>
  isDiskFull(error) ? logFullDisk() : console.error(what, error)
