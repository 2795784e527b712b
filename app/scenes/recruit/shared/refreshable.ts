import { log } from '#/core/ServiceHub'

const FRESH_MS = 3000

/**
 * Caches the recruiter's own positions, which may pass their review while a list is open. `now` always reads them,
 * `again` only if the cache is stale; `see` does the same when the list becomes visible.
 */
export const refreshable = (read: () => Promise<void>) => {
  let readAt = Number.NEGATIVE_INFINITY
  const note = () => {
    readAt = performance.now()
  }
  const now = () => {
    note()
    // Measured from the reply, as a slow connection takes longer than the cache time.
    return read().finally(note)
  }
  const again = () => (performance.now() - readAt > FRESH_MS ? now() : undefined)
  const see = (isSeen: boolean) => {
    if (isSeen) again()?.catch(log.debug)
  }
  return { now, again, see }
}
