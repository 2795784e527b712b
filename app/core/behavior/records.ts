import { CONST } from '#/core/CONST'
import { stored, storedList } from '#/core/storage/stored'

/** One look at a position or at a page with a list of them. */
export interface ViewRecord {
  id: string
  action: 'view'
  type: 'position' | 'page'
  /** Empty for a page. */
  positionId: string
  pageName: string
  time: number
  /** Whole seconds; 0 for a mere glance. */
  periodTime: number
}

export type SentText = 'text' | 'wechatrexchange' | 'attachment' | 'card' | 'interviewConfirm' | 'wechat'
export type ReceivedText = 'text' | 'card' | 'wechat' | 'wechatrexchange' | 'inviteInterview' | 'requireResume'
type Confirm = 'accept' | 'deny'

export interface MessageData {
  positionId?: string | null
  text?: string | null
  wechatId?: string | null
  fileId?: string | null
  sendInterviewConfirm?: Confirm | null
  sendAttachmentConfirm?: Confirm | null
  sendWechatConfirm?: Confirm | null
  receiveWechatAction?: Confirm | null
  receiveInterviewTime?: string | null
}

/** One chat message that the seeker has sent or received. */
export interface MessageRecord {
  id: string
  action: 'message'
  actionType: 'send' | 'receive' | ''
  textType: SentText | ReceivedText | ''
  data: MessageData
  /** The other person. */
  to: string
  time: number
}

const list = <Entry>(key: string) => stored<Entry[]>(key, () => [])

/** What the device keeps of a seeker's behaviour; `views` and `messages` grow long, and have their newest first. */
export const kept = {
  views: storedList<ViewRecord>(CONST.KEY_C_USER_RECORD_VIEW),
  messages: storedList<MessageRecord>(CONST.KEY_C_USER_RECORD_COMMUNICATE),
  searches: list<unknown>(CONST.KEY_C_USER_RECORD_SEARCH),
  owner: stored(CONST.KEY_C_USER_RECORD_ID, () => ''),
  /** When positions were last recommended. */
  lastTime: stored(CONST.KEY_C_USER_POSITION_RECOMMEND_TIME, () => -1),
  /** Positions recommended in the last 30 days. */
  recommended: list<{ _id: string; time: number; recommendTime: number }>(CONST.KEY_C_USER_RECOMMAND_POSITION),
  /** False: the seeker wants no recommendations. */
  isOn: stored(CONST.KEY_C_USER_SWITCH_POSITION_RECOMMEND, () => true),
  /** The seeker wants none for 30 days. */
  isPaused: stored(CONST.KEY_C_USER_THIRTY_NOT_RECOMMEND, () => false),
}

export const recordId = (owner: string, time: number) => `${owner}_${time}_${Math.round(Math.random() * 1000)}`
