import { signedIn } from '#/core/state/session'
import { onDevice } from '#/core/storage/onDevice'
import type { StoredEntry, UnreadMap } from '#/core/storage/records/messages'

export const getUnread = async (): Promise<UnreadMap> => {
  const me = signedIn()
  return me ? onDevice.unread(me).read() : {}
}

/** All changes of the map go through here; answers the new one. */
export const changeUnread = async (change: (unread: UnreadMap) => UnreadMap): Promise<UnreadMap> => {
  const me = signedIn()
  return me ? onDevice.unread(me).update(change) : {}
}

/**
 * A hidden conversation shows again once the server gets the push of a new message, which comes later than the message.
 */
const PUSH_DELAY_MS = 60_000
const raisedAt = new Map<string, number>()
/** Whether something has come of which the server's list may not know yet. */
export const isFresh = (peer: string) => Math.abs(Date.now() - (raisedAt.get(peer) ?? 0)) < PUSH_DELAY_MS

/** What a delivery of recommended positions sends: whoever presses its button has not seen the chat. */
const DELIVERED = ['card', 'attachment', 'greet']
const isAnswer = (entry: StoredEntry) => entry.type !== 'time' && entry.self && !DELIVERED.includes(entry.type)

/** What new messages, the newest first, make of somebody's number: whoever has answered has read what came before. */
const counted = (before: number, messages: readonly StoredEntry[]) => {
  const answer = messages.findIndex(isAnswer)
  const after = answer < 0 ? messages : messages.slice(0, answer)
  return (answer < 0 ? before : 0) + after.filter(entry => entry.type !== 'time' && !entry.self).length
}

/** Changes somebody's number in the same atomic write as the list of their messages. */
export const countAlong = (me: string, peer: string, added: () => readonly StoredEntry[]) =>
  onDevice.unread(me).along(unread => {
    const { [peer]: before = 0, ...others } = unread
    const count = counted(before, added())
    if (count === before) return unread
    if (count) raisedAt.set(peer, Date.now())
    return count ? { ...unread, [peer]: count } : others
  })
