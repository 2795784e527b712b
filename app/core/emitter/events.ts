import type { EMIT } from '#/core/CONST'
import type { Params } from '#/core/router/scenes'
import type { JobKind } from '#contract'

export type EventName = (typeof EMIT)[keyof typeof EMIT]

/** What an event carries; every name that is not here carries nothing. */
interface Payloads {
  recruitKind: JobKind
  jobhuntKind: JobKind | 'company'
  reloadChatDetail: Params<'chat'>
  reloadTalentChat: Params<'talentChat'>
  reloadFriends: string | undefined
  /** With the id of a post: only that one is gone. */
  reloadInformation: string | undefined
  reloadFriendChat: Params<'friendChat'>
  reloadCommentLike: { isLikePress: boolean; commentLikeCount: number; commentId: string }
  reloadInforLike: { likeCount: number; informationId: string; isLikePress: boolean }
  reloadCommentDetailCount: { detailCount: number; commentId: string }
  reloadCommentCount: { commentCount: number; informationId: string }
  recommendPositionRefresh: true
}
export type Payload<N extends EventName> = N extends keyof Payloads ? Payloads[N] : undefined
export type PayloadArgs<N extends EventName> =
  undefined extends Payload<N> ? [payload?: Payload<N>] : [payload: Payload<N>]
