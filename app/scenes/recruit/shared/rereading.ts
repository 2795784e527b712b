/** So long what was read need not be read again, in milliseconds. */
const FRESH = 3000

/** The recruiter's own positions pass their review while a list is open: its next start reads them `again`. */
export const rereading = (read: () => Promise<void>) => {
  let readAt = Number.NEGATIVE_INFINITY
  const now = () => {
    readAt = performance.now()
    return read()
  }
  return { now, again: () => (performance.now() - readAt > FRESH ? now() : undefined) }
}
