import { signedInUserId } from '#/core/state/session'
import { deviceStore } from '#/core/storage/deviceStore'
import type { StoredEntry, UnreadMap } from '#/core/storage/records/messages'

export const getUnread = async (): Promise<UnreadMap> => {
  const me = signedInUserId()
  return me ? deviceStore.unread(me).read() : {}
}

/** All changes of the map go through here; answers the new one. */
export const changeUnread = async (change: (unread: UnreadMap) => UnreadMap): Promise<UnreadMap> => {
  const me = signedInUserId()
  return me ? deviceStore.unread(me).update(change) : {}
}

/**
 * A hidden conversation shows again once the server gets the push of a new message, which comes later than the message.
 */
const PUSH_DELAY_MS = 60_000
const raisedAt = new Map<string, number>()
/** Whether something has come of which the server's list may not know yet. */
export const isFresh = (peer: string) => Math.abs(Date.now() - (raisedAt.get(peer) ?? 0)) < PUSH_DELAY_MS

/** What follows the card in a delivery of recommended positions. */
const FOLLOWING = ['time', 'attachment', 'greet']

/**
 * Whoever presses the button of a delivery has not seen the chat. Its card still holds the job's description, which a
 * card from a chat leaves out.
 */
const isDelivered = (conversation: readonly StoredEntry[], at: number) => {
  const first = conversation.slice(at).find(({ type }) => !FOLLOWING.includes(type))
  return first?.type === 'card' && first.self && Boolean(first.jobContent)
}

/** What new messages, the newest first, make of somebody's number: whoever has answered has read what came before. */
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

/** Changes somebody's number in the same atomic write as the list of their messages. */
export const countAlong = (me: string, peer: string, change: () => Change) =>
  deviceStore.unread(me).along(unread => {
    const { [peer]: before = 0, ...others } = unread
    const { added, older } = change()
    const count = counted(before, added, older)
    if (count === before) return unread
    if (count) raisedAt.set(peer, Date.now())
    return count ? { ...unread, [peer]: count } : others
  })
