/** So long what was read need not be read again, in milliseconds. */
const FRESH = 3000

/** The recruiter's own positions pass their review while a list is open: its next start reads them `again`. */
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
  return { now, again: () => (performance.now() - readAt > FRESH ? now() : undefined) }
}
