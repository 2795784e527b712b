import { appModel } from '#/core/store/AppModel'
import { isThere } from './toPerson'

/** Data of a new comment or reply. */
export const written = (comment: string) =>
  ({ comment, commentUser: appModel.user._id, likeCount: 0, likeUsers: [] }) as const

interface Line {
  comment: string
  commentUser: string
}
/** Data of a reply to a comment or to another reply. */
export const answerTo = ({ comment: replyComment, commentUser: replyUser }: Line, text: string, below: string) => ({
  data: { ...written(text), informationCommentId: below, replyUser },
  replyComment,
})

interface Likeable {
  likeCount: number
  isLikePress: boolean
}
/** Changed counts after a like or its removal. */
export const liked = ({ likeCount, isLikePress }: Likeable): Likeable => ({
  isLikePress: !isLikePress,
  likeCount: likeCount + (isLikePress ? -1 : 1),
})

interface Like {
  /** Toggles the like on the screen. */
  turn: () => void
  send: () => Promise<unknown>
  /** Id of the author, who may have left. */
  author?: string
}
/** Optimistic like: shown at once, and rolled back on failure. Resolves with false if the author seems to have left. */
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
