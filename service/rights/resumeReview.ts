import { isDeepStrictEqual } from 'node:util'
import type { Doc } from '../records/store.ts'

interface Reviewed {
  reviewCheck?: unknown
}

/** Why a part of a resume has failed its review is between the seeker and the service. */
export const withoutReview = <Entry extends Reviewed>(entries: readonly Entry[] = []) =>
  entries.map(({ reviewCheck: _, ...entry }) => entry as Entry)

/** What the review has found wrong with an entry counts until the entry has changed. */
const kept = <Entry extends Reviewed>(entries: readonly Entry[], before: readonly Entry[] = []) =>
  entries.map(entry => before.find(former => isDeepStrictEqual(withoutReview([former])[0], entry)) ?? entry)

/** What is still open of the last review after a change. */
export const stillOpen = (
  { experience, education, vantage }: Partial<Doc<'resume'>>,
  before: Partial<Doc<'resume'>>,
) => ({
  ...(experience && { experience: kept(experience, before.experience) }),
  ...(education && { education: kept(education, before.education) }),
  ...(vantage !== undefined && vantage !== before.vantage && { reviewVantage: undefined }),
})
