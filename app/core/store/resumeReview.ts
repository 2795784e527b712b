import { net } from '#/core/net/NetClient'
import { state } from '#/core/state/AppState'
import { signedInSeekerId } from '#/core/state/session'

/** Whether the seeker's resume has passed its review; who is no seeker passes, and so does one who cannot be asked about. */
export const checkUserReviewStatus = async () => {
  const id = signedInSeekerId()
  if (!id) return true
  const reply = await net.post('/api/user/getReviewUserStatus', { condition: { user: id } }, false).catch(() => null)
  // The person's record may have been saved anew meanwhile, or be somebody else's.
  if (signedInSeekerId() !== id) return true
  const { user } = state
  user.reviewResult = reply?.result !== false
  state.isResumeRefused = !user.reviewResult
  if (user.reviewResult) return true
  const { showPage, note } = reply ?? {}
  if (showPage && Object.keys(showPage).length > 0) user.reviewShowPage = showPage
  user.reviewResultNote = { title: note?.title ?? '', content: note?.content ?? '' }
  return false
}
