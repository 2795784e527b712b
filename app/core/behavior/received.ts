import type { MessageData, MessageRecord, ReceivedText } from '#/core/storage/records/behavior'

/** What the records read of a message that the messaging service has delivered. */
export interface Delivered {
  text?: string
  /** JSON that names the message's kind. */
  custom?: string
  target?: string
}

interface Payload {
  type?: string
  action?: string
  interviewTime?: string
}

const kinds: { [Kind in ReceivedText]: (text: string, payload: Payload) => MessageData } = {
  text: text => ({ text }),
  card: text => ({ positionId: text }),
  wechat: (text, { action }) =>
    action === 'accept' || action === 'deny' ? { text, receiveWechatAction: action } : { text },
  wechatrexchange: text => ({ wechatId: text }),
  inviteInterview: (_, { interviewTime = null }) => ({ receiveInterviewTime: interviewTime }),
  requireResume: text => ({ text }),
}
const isKind = (type: string): type is ReceivedText => Object.hasOwn(kinds, type)

const nothing: MessageData = {
  positionId: null,
  text: null,
  wechatId: null,
  fileId: null,
  sendInterviewConfirm: null,
  sendAttachmentConfirm: null,
  sendWechatConfirm: null,
  receiveWechatAction: null,
  receiveInterviewTime: null,
}

/** How a received message is recorded; it fails for one whose payload cannot be read. */
export const readReceived = ({ text = '', custom = '' }: Delivered): Pick<MessageRecord, 'textType' | 'data'> => {
  const payload: Payload = JSON.parse(custom)
  const { type = '' } = payload
  return isKind(type) ? { textType: type, data: kinds[type](text, payload) } : { textType: '', data: nothing }
}
