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
/** The entry with or without the user's like. */
export const liked = ({ likeCount, isLikePress }: Likeable, isLiked: boolean): Likeable => ({
  isLikePress: isLiked,
  likeCount: likeCount + (isLiked ? 1 : 0) - (isLikePress ? 1 : 0),
})

interface Like {
  /** State before the press. */
  isLikePress: boolean
  /** Shows the entry as liked or not. */
  show: (isLiked: boolean) => void
  send: () => Promise<unknown>
  /** Id of the author, who may have left. */
  author?: string
}
/** Optimistic like: shown at once, and rolled back on failure. Resolves with false if the author seems to have left. */
export const likeAtOnce = async ({ isLikePress, show, send, author }: Like) => {
  let isSent = false
  show(!isLikePress)
  try {
    if (author !== undefined && !(await isThere(author))) return false
    await send()
    isSent = true
    return true
  } finally {
    // Race: the page may have reloaded before the server had the like.
    show(isSent ? !isLikePress : isLikePress)
  }
}
