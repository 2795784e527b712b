import { startOfDay } from '#/core/helper/time'
import { signedInSeekerId } from '#/core/state/session'
import { deviceStore } from '#/core/storage/deviceStore'
import { os } from '#/platform/os'
import { requestReview } from '#/platform/storeReview'
import { isReviewDue, withMessage } from './partners'

const { reviewPartners: partners, reviewAskedAt: lastRequest } = deviceStore

/** Asks job seekers on iPhones to rate the app after they have written to a few people. */
export const cUserAppStoreReview = {
  /** Counts a person whom the seeker has written to. */
  async add(to = '', time: number) {
    const owner = signedInSeekerId()
    if (os === 'ios' && owner && to) await partners.update(list => withMessage(list, owner, to, time, Date.now()))
  },

  clear: () => partners.remove(),

  getLast30DaysTimeFunc: () => startOfDay(Date.now(), 30),
  getLast60DaysTimeFunc: () => startOfDay(Date.now(), 60),

  async askWhenDue() {
    if (os !== 'ios') return
    const [list, askedAt] = await Promise.all([partners.read(), lastRequest.read()])
    const now = Date.now()
    if (isReviewDue(list, askedAt, now) && (await requestReview())) await lastRequest.write(now)
  },
}
