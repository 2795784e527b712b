import type { requestReview as phone } from './storeReview'

/** A browser has no store: the page is told that the review sheet would show now. */
export const requestReview: typeof phone = async () => {
  globalThis.dispatchEvent(new Event('kivo-review'))
  return true
}
