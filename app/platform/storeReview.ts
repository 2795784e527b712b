import * as StoreReview from 'expo-store-review'

/** Asks the system for its review sheet, which it may show or not; false where there is none. */
export const requestReview = async () => {
  if (!(await StoreReview.isAvailableAsync())) return false
  await StoreReview.requestReview()
  return true
}
