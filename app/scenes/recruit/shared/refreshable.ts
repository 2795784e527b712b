import { log } from '#/core/ServiceHub'

/** A cache's time: what was read less than that ago is not read again. */
const FRESH_MS = 3000

/**
 * For the recruiter's own positions, which may pass their review while a list is open. `now` reads them, `again` only if
 * they were not read just before; `see` does so whenever the person sees the list again.
 */
export const refreshable = (read: () => Promise<void>) => {
  let readAt = Number.NEGATIVE_INFINITY
  const note = () => {
    readAt = performance.now()
  }
  const now = () => {
    note()
    // On a slow line the answer alone may take longer.
    return read().finally(note)
  }
  const again = () => (performance.now() - readAt > FRESH_MS ? now() : undefined)
  const see = (isSeen: boolean) => {
    if (isSeen) again()?.catch(log.debug)
  }
  return { now, again, see }
}
