/** A view of a position, or of a page with a list of positions. */
export interface ViewRecord {
  id: string
  action: 'view'
  type: 'position' | 'page'
  /** Empty for a page. */
  positionId: string
  pageName: string
  time: number
  /** Whole seconds; 0 for a short glance. */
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

/** A chat message that the seeker has sent or received. */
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

/** People whom a seeker has written to, with the time of the last message. */
export interface ReviewPartnerList {
  _id: string
  userList: { to: string; time: number }[]
}
