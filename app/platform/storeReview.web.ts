import type { requestReview as phone } from './storeReview'

/** Browsers have no app store: only fires an event. */
export const requestReview: typeof phone = async () => {
  globalThis.dispatchEvent(new Event('kivo-review'))
  return true
}
