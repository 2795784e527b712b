import { net } from '#/core/ServiceHub'
import { preloadable } from '#/core/utils/preloadable'

/** Fetches a seeker with their resume. */
export const fetchCandidate = (id: string) => net.post('/api/user/detail', { id }, false)

/** The same request, sent with the press on a row. */
export const earlyCandidate = preloadable(fetchCandidate)
