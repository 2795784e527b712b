import { net } from '#/core/net/NetClient'
import { state } from '#/core/state/AppState'
import { signedInSeeker } from '#/core/state/session'

/** Whether the seeker's resume has passed its review; who is no seeker passes, and so does one who cannot be asked about. */
export const checkUserReviewStatus = async () => {
  const id = signedInSeeker()
  if (!id) return true
  const reply = await net.post('/api/user/getReviewUserStatus', { condition: { user: id } }, false).catch(() => null)
  const reviewResult = reply?.result !== false
  const { showPage, note } = reply ?? {}
  const hasPages = showPage && Object.keys(showPage).length > 0
  if (state.user._id === id)
    state.user = {
      ...state.user,
      reviewResult,
      ...(!reviewResult && {
        ...(hasPages && { reviewShowPage: showPage }),
        reviewResultNote: { title: note?.title ?? '', content: note?.content ?? '' },
      }),
    }
  return reviewResult
}
