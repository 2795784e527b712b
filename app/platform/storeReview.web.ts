/** A browser has no store: the page is told that the review sheet would show now. */
export const requestReview = async () => {
  globalThis.dispatchEvent(new Event('kivo-review'))
  return true
}
