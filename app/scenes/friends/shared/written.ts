import { appModel } from '#/core/store/AppModel'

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

/** Nobody waits for a like: it shows at once, and `turn` takes it back where `send` fails, or answers false. */
export const likeAtOnce = async (turn: () => void, send: () => Promise<unknown>) => {
  turn()
  let isSent = false
  try {
    isSent = (await send()) !== false
  } finally {
    if (!isSent) turn()
  }
  return isSent
}
