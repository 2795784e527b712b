import type { AttachResumeEntry } from './resume.ts'
import type {
  Endpoint,
  ListQuery,
  ListReply,
  MaybeRecord,
  OwnUserId,
  Page,
  RecordChange,
  RecordMeta,
  ResourceApi,
} from './shapes.ts'
import type { RecruiterCard, ServerUser, UserSetting } from './user.ts'

/** One person's side of a chat with another. */
export interface ChatSession extends RecordMeta {
  from: string
  to: string
  unRead: { unReadCount: number }
  /** The conversation began among friends. */
  isFriend?: boolean
  /** What the two have talked about, in this order. */
  positions: string[]
  itTalents: string[]
  /** The owner's private name for the peer. */
  remark: string
  /** The owner follows the peer. */
  contact: boolean
  /** False: the owner has taken it out of the list. */
  isShow: boolean
  /** The last text, as the owner sees it. */
  msg: string
}

/** One notice that went to one person. */
export interface PushDetail extends RecordMeta {
  user: string
  pushId: string
  /** More than 0 until it was read. */
  unRead: number
}

/** The notice itself. */
export interface PushRecord extends RecordMeta {
  title: string
  content: string
  /** A "promotion" opens its page; others only show. */
  type: string
  url?: string
  webviewTitle?: string
  param?: object
}

/** A peer in the list of conversations. */
export interface ChatPeerRecord extends Partial<Omit<ServerUser, 'card'>> {
  /** How a seeker is called; recruiters have their card. */
  shortName?: string
  card?: RecruiterCard & { companyName?: string }
  /** Whether the two are friends now, also where their conversation began otherwise. */
  isFriend?: boolean
}

type Pair = { from: OwnUserId; to: string }
/** The one name that leads into a record within the record: the rest of that stays. */
type SessionChange = Endpoint<
  RecordChange<ChatSession & { 'unRead.unReadCount': number }, Pair>,
  MaybeRecord<ChatSession>
>

export interface MessageApi
  extends ResourceApi<
      'message',
      ChatSession,
      'GET get' | 'GET list',
      Pair,
      { /** Also who has left. */ userLogout: true }
    >,
    ResourceApi<'pushDetail', PushDetail, 'PUT update' | 'DELETE remove'> {
  /** The conversations that the person has not taken out of the list, the latest first. */
  'GET /api/message/chatListV2': Endpoint<
    Page,
    ListReply<
      ChatSession,
      { user: { [id: string]: ChatPeerRecord }; customerService: { id: string; avatar: string }[] }
    >
  >
  /** One session for each peer: a second one changes the first. */
  'POST /api/message/add': Endpoint<
    { data: Partial<ChatSession>; condition?: { from: string; to: string } },
    ChatSession
  >
  'PUT /api/message/update': SessionChange
  'POST /api/message/update': SessionChange
  /** Takes a session out of its owner's list. */
  'DELETE /api/message/update': Endpoint<{ id: string; data: { isShow: false } }, unknown>
  /** How many of these peers are friends. */
  'POST /api/message/count': Endpoint<{ condition: { from: string; tos: string[]; isFriend: boolean } }, number>
  'POST /api/message/push': Endpoint<{ to: string; toMsg: string; fromMsg: string }, unknown>
  'POST /api/message/sendEmail': Endpoint<
    { from: string; to: string; option: unknown; attachment?: AttachResumeEntry | '' },
    unknown
  >
  'POST /api/message/clearPushDetail': Endpoint<{ userId: string }, unknown>
  /** Saves a recruiter's business card. */
  'POST /api/message/userUpdate': Endpoint<
    { id: string; mod?: string; data: { card: Required<RecruiterCard>; email: string; setting: UserSetting } },
    Partial<ServerUser>
  >
  'GET /api/pushDetail/list': Endpoint<
    ListQuery<PushDetail>,
    ListReply<PushDetail, { push: { [id: string]: PushRecord } }>
  >
}
