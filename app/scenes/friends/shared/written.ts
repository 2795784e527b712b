import { appModel } from '#/core/store/AppModel'
import { isThere } from './toPerson'

/** A comment or reply of the person's, as it goes out. */
export const written = (comment: string) =>
  ({ comment, commentUser: appModel.user._id, likeCount: 0, likeUsers: [] }) as const

interface Line {
  comment: string
  commentUser: string
}
/** An answer to what somebody has said, below a comment: it goes to whoever said that. */
export const answerTo = ({ comment: replyComment, commentUser: replyUser }: Line, text: string, below: string) => ({
  data: { ...written(text), informationCommentId: below, replyUser },
  replyComment,
})

interface Likeable {
  likeCount: number
  isLikePress: boolean
}
/** What a like, or its withdrawal, changes. */
export const liked = ({ likeCount, isLikePress }: Likeable): Likeable => ({
  isLikePress: !isLikePress,
  likeCount: likeCount + (isLikePress ? -1 : 1),
})

interface Like {
  /** Likes it on the screen, or takes that back. */
  turn: () => void
  send: () => Promise<unknown>
  /** Who may have left since; then nobody likes it any more. */
  author?: string
}
/** Nobody waits for a like: it shows at once, and goes again where it could not be sent. Answers whether it was. */
export const likeAtOnce = async ({ turn, send, author }: Like) => {
  let isSent = false
  turn()
  try {
    if (author !== undefined && !(await isThere(author))) return false
    await send()
    isSent = true
    return true
  } finally {
    if (!isSent) turn()
  }
}
