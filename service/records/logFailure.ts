import { throttle } from 'es-toolkit/function/throttle'
import { isDiskFull } from './dataFolder.ts'

const logFullDisk = throttle(() => console.error('The disk is full: nothing can be saved.'), 60_000, {
  edges: ['leading'],
})

/** Logs an internal error. A full disk fails each request, and may hold the log, too: it is named once a minute. */
export const logFailure = (what: string, error: unknown) =>
  isDiskFull(error) ? logFullDisk() : console.error(what, error)
