import * as StoreReview from 'expo-store-review'

/** Requests the system's review sheet, which may or may not appear; false if there is none. */
export const requestReview = async () => {
  if (!(await StoreReview.isAvailableAsync())) return false
  await StoreReview.requestReview()
  return true
}
