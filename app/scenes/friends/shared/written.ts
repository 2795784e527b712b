import { appModel } from '#/core/store/AppModel'

/** A comment or reply of the person's, as it goes out. */
export const written = (comment: string) =>
  ({ comment, commentUser: appModel.user._id, likeCount: 0, likeUsers: [] }) as const

interface Likeable {
  likeCount: number
  isLikePress: boolean
}
/** What a like, or its withdrawal, changes. */
export const liked = ({ likeCount, isLikePress }: Likeable): Likeable => ({
  isLikePress: !isLikePress,
  likeCount: likeCount + (isLikePress ? -1 : 1),
})
