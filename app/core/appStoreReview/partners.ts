import { startOfDay } from '#/core/helper/time'
import type { ReviewPartnerList } from '#/core/storage/records/behavior'

const ENOUGH_PARTNERS = 5

/** Adds a message to the list; a list of another seeker is replaced. */
export const withMessage = (list: ReviewPartnerList, owner: string, to: string, time: number, now: number) => {
  const known = list._id === owner ? list.userList : []
  const written = known.some(partner => partner.to === to)
    ? known.map(partner => (partner.to === to ? { to, time } : partner))
    : [...known, { to, time }]
  return { _id: owner, userList: written.filter(partner => partner.time >= startOfDay(now, 30)) }
}

/** True if the seeker has written to enough people recently and was not asked recently. */
export const isReviewDue = ({ userList }: ReviewPartnerList, askedAt: number, now: number) => {
  const recent = userList.filter(({ to, time }) => to && time > startOfDay(now, 30))
  const askedLately = askedAt >= startOfDay(now, 60) && askedAt < startOfDay(now, -1)
  return new Set(recent.map(({ to }) => to)).size >= ENOUGH_PARTNERS && !askedLately
}
