import type { AttachResumeEntry } from './resume.ts'
import type { Endpoint, Kept, ListQuery, ListReply, ResourceApi } from './shapes.ts'
import type { RecruiterCard, ServerUser, UserSetting } from './user.ts'

/** One person's side of a chat with another. */
export interface ChatSession extends Kept {
  from: string
  to: string
  unRead: { unReadCount: number }
  isFriend?: boolean
}

export interface PushDetail extends Kept {
  user: string
  unRead: number
}

export interface MessageApi extends ResourceApi<'message', ChatSession> {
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
    { id: string; mod?: string; data: { card: RecruiterCard; email: string; setting: UserSetting } },
    Partial<ServerUser>
  >
  'GET /api/pushDetail/list': Endpoint<ListQuery<PushDetail>, ListReply<PushDetail>>
  'GET /api/information/unReadCount': Endpoint<
    { condition: { user: string } },
    { commentUnRead: number; thumbUpUnRead: number }
  >
}
