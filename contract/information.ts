import type { CareRelation } from './friend.ts'
import type { Endpoint, Page } from './shapes.ts'

/** Author, time and place of a post or comment, as texts ready to show. */
interface Written {
  _id: string
  name: string
  avatar?: string
  sex?: string
  time: string
}
interface Liked {
  /** Includes the likes of its comments and replies. */
  likeCount: number
  /** True if the requesting user likes this one itself. */
  isLikePress: boolean
}

/** A post. */
export interface Information extends Written, Liked {
  user: string
  content: string
  /** File ids. */
  images?: string[]
  userAddress: string
  /** Number of comments and replies. */
  commentCount: number
  /** Only sent in the list of one person's posts. */
  year?: string
  month?: string
  day?: string
}

/** A comment on a post. */
export interface InformationComment extends Written, Liked {
  informationId: string
  commentUser: string
  comment: string
  commentAddress: string
  /** Number of its replies. */
  commentCount: number
}

/** A single comment, with its post. */
export interface SingleComment extends Omit<InformationComment, 'commentUser' | 'commentAddress'> {
  user: string
  informationUser: string
  /** Place where the comment was written. */
  informationUserAddress: string
  informationContent: string
}

/** A reply under a comment, to the comment or to another reply. */
export interface InformationCommentDetail extends Written, Liked {
  informationCommentId: string
  commentUser: string
  comment: string
  commentUserAddress: string
  replyUser: string
  replyUserName: string
}

export interface InformationLiker {
  /** Id of the person. */
  _id: string
  name: string
  avatar?: string
  sex?: string
  /** Number of likes on the post, its comments and replies. */
  likeCount: number
}

/** Notice of a comment on the user's post, or of a reply to the user. */
export interface CommentNotice {
  _id: string
  type: 'information' | 'informationComment'
  commentId: string
  commentUser: string
  commentUserName: string
  commentUserAvatar?: string
  commentUserSex?: string
  commentUserAddress: string
  time: string
  comment: string
  commentCount: number
  informationId: string
  informationUser: string
  informationUserName: string
  content: string
  /** Author of the text that was replied to, and that text. */
  replyUserName?: string
  replyComment?: string
}

/** Notice of a like on the user's post, comment or reply. */
export interface LikeNotice {
  _id: string
  type: 'information' | 'informationComment' | 'informationCommentDetail'
  likeUser: string
  likeUserName: string
  likeUserAvatar?: string
  likeUserSex?: string
  time: string
  informationId: string
  informationUserName: string
  content: string
  commentId?: string
  commentUserName?: string
  comment?: string
  replyUser?: string
  replyUserName?: string
}

/** Community rules. The text between 「 and 」 is replaced by the WeChat id. */
export interface SpecificationRecord {
  type: string
  title: string
  content: string
  /** File name of the whole page. */
  url: string
  wechat: string
}

interface Paged<T> {
  items: T[]
  totalItems: number
}
interface NewComment {
  comment: string
  commentUser?: string
  likeCount: 0
  likeUsers: readonly []
}
/** Context that the app sends along; the server relies on its own records. */
interface Known {
  content: string
  informationUser: string
  commentUserName?: string
}

export interface InformationApi {
  'GET /api/information/detail': Endpoint<
    { condition: { _id: string } },
    { information: Information; care?: Partial<CareRelation> }
  >
  'GET /api/information/commentList': Endpoint<
    Page & { condition: { informationId: string } },
    { comments: Paged<InformationComment>; commentCount: number }
  >
  'GET /api/information/likeList': Endpoint<
    Page & { condition: { informationId: string } },
    { userList: Paged<InformationLiker>; likeCount: number }
  >
  /** `isLikePress` is the state before the press: true removes the like. */
  'PUT /api/information/informationLike': Endpoint<{ _id: string; isLikePress: boolean; content: string }, unknown>
  'PUT /api/information/commentLike': Endpoint<
    { informationId: string; commentId: string; isLikePress: boolean },
    unknown
  >
  'PUT /api/information/commentSecondLike': Endpoint<
    { informationId: string; secondCommentId: string; commentId: string; isLikePress: boolean },
    unknown
  >
  'POST /api/information/addComment': Endpoint<
    Known & { data: NewComment & { commentCount: 0; informationId: string } },
    unknown
  >
  'POST /api/information/addCommentDetail': Endpoint<
    Known & {
      data: NewComment & { informationCommentId: string; replyUser: string }
      informationId: string
      /** The text that is replied to. */
      replyComment: string
      replyType?: 'firstComment' | 'secondComment'
    },
    unknown
  >
  /** Replies with the post's counts. */
  'PUT /api/information/deleteComment': Endpoint<
    { _id: string; informationId: string },
    { likeCount: number; commentCount: number }
  >
  /** Replies with the comment's counts. */
  'PUT /api/information/deleteSecondComment': Endpoint<
    { _id: string; informationCommentId: string; informationId: string },
    { commentLikeCount: number; commentCount: number }
  >
  'DELETE /api/information/remove': Endpoint<{ informationId: string }, unknown>
  'GET /api/information/commentDetail': Endpoint<{ condition: { _id: string } }, SingleComment>
  'GET /api/information/commentDetailList': Endpoint<
    Page & { condition: { _id: string } },
    Paged<InformationCommentDetail>
  >
  'POST /api/information/add': Endpoint<
    { data: { user?: string; content: string; images: readonly string[]; likeCount: 0; commentCount: 0 } },
    unknown
  >
  'POST /api/information/informationList': Endpoint<
    Page & { condition: { mod: 'information' } | { mod: 'informationList'; user?: string } },
    { listData: Paged<Information> }
  >
  'GET /api/information/myCommentList': Endpoint<Page, Paged<CommentNotice>>
  'GET /api/information/myThumbUpList': Endpoint<Page, Paged<LikeNotice>>
  'PUT /api/information/readComment': Endpoint<object, unknown>
  'PUT /api/information/readThumbUp': Endpoint<object, unknown>
  'GET /api/information/unReadCount': Endpoint<
    { condition: { user: string } },
    { commentUnRead: number; thumbUpUnRead: number }
  >
  'GET /api/specification/get': Endpoint<{ condition: { type: string } }, SpecificationRecord>
}
