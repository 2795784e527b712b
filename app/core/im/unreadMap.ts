import { signedInUserId } from '#/core/state/session'
import { deviceStore } from '#/core/storage/deviceStore'
import type { StoredEntry, UnreadMap } from '#/core/storage/records/messages'

export const getUnread = async (): Promise<UnreadMap> => {
  const me = signedInUserId()
  return me ? deviceStore.unread(me).read() : {}
}

/** The only function that changes the map; resolves with the new one. */
export const changeUnread = async (change: (unread: UnreadMap) => UnreadMap): Promise<UnreadMap> => {
  const me = signedInUserId()
  return me ? deviceStore.unread(me).update(change) : {}
}

/** The server shows a hidden conversation again after the push notice, which may follow the message this much later. */
const PUSH_DELAY_MS = 60_000
const raisedAt = new Map<string, number>()
/** True for conversations with a recent message that the server's list may not contain yet. */
export const isFresh = (peer: string) => Math.abs(Date.now() - (raisedAt.get(peer) ?? 0)) < PUSH_DELAY_MS

/** Messages that follow the card in a delivery of recommended positions. */
const FOLLOWING = ['time', 'attachment', 'greet']

/**
 * True if the last messages came from the delivery pop-up: the seeker has not seen the chat itself. Only cards of a
 * delivery contain the job description.
 */
const isDelivered = (conversation: readonly StoredEntry[], at: number) => {
  const first = conversation.slice(at).find(({ type }) => !FOLLOWING.includes(type))
  return first?.type === 'card' && first.self && Boolean(first.jobContent)
}

/** New unread count of a conversation: an answer marks earlier messages as read. */
const counted = (before: number, messages: readonly StoredEntry[], older: readonly StoredEntry[]) => {
  const conversation = [...messages, ...older.slice(0, 10)]
  const isAnswer = (entry: StoredEntry, at: number) =>
    entry.type !== 'time' && entry.self && !isDelivered(conversation, at)
  const answer = messages.findIndex(isAnswer)
  const after = answer < 0 ? messages : messages.slice(0, answer)
  return (answer < 0 ? before : 0) + after.filter(entry => entry.type !== 'time' && !entry.self).length
}

interface Change {
  added: readonly StoredEntry[]
  older: readonly StoredEntry[]
}

/** Changes the unread count in the same atomic write as the list of messages. */
export const countAlong = (me: string, peer: string, change: () => Change) =>
  deviceStore.unread(me).along(unread => {
    const { [peer]: before = 0, ...others } = unread
    const { added, older } = change()
    const count = counted(before, added, older)
    if (count === before) return unread
    if (count) raisedAt.set(peer, Date.now())
    return count ? { ...unread, [peer]: count } : others
  })
