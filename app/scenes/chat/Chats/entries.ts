import { CONST, helper, i, j } from '#/core/ServiceHub'
import type { StoredEntry } from '#/core/storage/records/messages'
import type { ChatPeerRecord, ChatSession, PushDetail, PushRecord } from '#contract'

export const dayOf = (time: string | Date) => {
  const date = new Date(time)
  return `${date.getMonth() + 1}月${String(date.getDate()).padStart(2, '0')}日`
}

/** Text of a message in the list; undefined for messages that only the server words. */
export const wordsOf = (entry?: StoredEntry) => {
  if (entry?.type === 'text' || entry?.type === 'greet') return entry.text
  return entry?.type === 'image' && entry.self ? j('[图片]') : undefined
}

/** Texts of a conversation for the list. */
export const chatEntry = (session: ChatSession, peer: ChatPeerRecord = {}) => {
  const { card } = peer
  const name = peer.shortName || card?.name
  const isGone = String(peer.valid) === '0'
  return {
    id: session._id,
    uid: session.to,
    avatar: peer.avatar || card?.avatar || CONST.DEFAULT_AVATAR[0],
    // The names of people who left long ago have been deleted.
    name: name || (isGone ? i('已注销') : ''),
    position: card?.position || '',
    company: card?.company || '',
    companyName: card?.companyName || '',
    message: session.msg,
    date: dayOf(session.updateAt),
    remark: session.remark,
    isFriend: session.isFriend,
    /** Former friends keep the conversation, but not the sign. */
    hasSign: session.isFriend && peer.isFriend !== false,
    userLogout: isGone && Boolean(name),
  }
}
export type ChatEntry = ReturnType<typeof chatEntry>

export const noticeEntry = (delivery: PushDetail, notice: Partial<PushRecord> = {}) => ({
  id: delivery._id,
  pushId: delivery.pushId,
  badge: delivery.unRead,
  createAt: helper.getPublishTime(delivery.createAt),
  title: notice.title,
  content: notice.content,
  type: notice.type,
  url: notice.url,
  param: notice.param,
  webviewTitle: notice.webviewTitle,
})
export type NoticeEntry = ReturnType<typeof noticeEntry>
