import { isDeepStrictEqual } from 'node:util'
import type { Doc } from '../records/store.ts'

interface Reviewed {
  reviewCheck?: unknown
}

/** Review results are private to the seeker. */
export const withoutReview = <Entry extends Reviewed>(entries: readonly Entry[] = []) =>
  entries.map(({ reviewCheck: _, ...entry }) => entry as Entry)

/** The result of a review stays with an entry until the entry changes. */
const withReviewResults = <Entry extends Reviewed>(entries: readonly Entry[], before: readonly Entry[] = []) =>
  entries.map(entry => before.find(former => isDeepStrictEqual(withoutReview([former])[0], entry)) ?? entry)

/** Open points of the last review after a change. */
export const openReviewPoints = (
  { experience, education, vantage }: Partial<Doc<'resume'>>,
  before: Partial<Doc<'resume'>>,
) => ({
  ...(experience && { experience: withReviewResults(experience, before.experience) }),
  ...(education && { education: withReviewResults(education, before.education) }),
  ...(vantage !== undefined && vantage !== before.vantage && { reviewVantage: undefined }),
})
