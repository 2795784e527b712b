import type { MessageData, MessageRecord, ReceivedText } from '#/core/storage/records/behavior'

/** Fields of a delivered message that the records use. */
export interface Delivered {
  text?: string
  /** JSON with the kind of the message. */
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

/** Converts a received message into a record; throws if its payload is damaged. */
export const readReceived = ({ text = '', custom = '' }: Delivered): Pick<MessageRecord, 'textType' | 'data'> => {
  const payload: Payload = JSON.parse(custom)
  const { type = '' } = payload
  return isKind(type) ? { textType: type, data: kinds[type](text, payload) } : { textType: '', data: nothing }
}
