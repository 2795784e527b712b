import type { EMIT } from '#/core/CONST'
import type { Params } from '#/core/router/scenes'
import type { StoredLists } from '#/core/storage/records/messages'
import type { JobKind } from '#contract'

export type EventName = (typeof EMIT)[keyof typeof EMIT]

/** Payloads by event name; events that are not listed have none. */
interface Payloads {
  recruitKind: JobKind
  jobhuntKind: JobKind | 'company'
  /** Conversations with a new message. */
  chatMessage: StoredLists
  reloadChatDetail: Params<'chat'>
  reloadTalentChat: Params<'talentChat'>
  reloadFriends: string | undefined
  /** Id of a deleted post; without it all posts reload. */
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
