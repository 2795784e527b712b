import { getHistoryTime } from '#/core/helper/historyTime'
import { objectid } from '#/core/net/objectid'
import type { ImMessage } from '#/platform/im'
import { asEntry } from './conversations'
import type { StoredEntry } from './messages'

/** The list of a conversation as the messaging service remembers it; `messages` come the oldest first. */
export const rebuild = (messages: readonly ImMessage[], me: string): StoredEntry[] => {
  const now = Date.now()
  const entries = messages.flatMap((message, at): StoredEntry[] => {
    const { time } = message
    const entry = asEntry(message, message.from === me, { time: now })
    const isApart = getHistoryTime(messages[at - 1]?.time ?? 0, time)
    return isApart ? [{ type: 'time', time, id: objectid() }, entry] : [entry]
  })
  return entries.reverse()
}

/** What a list has gained since a moment at which it held `before`, and what the service did not tell of. */
export const gained = (
  entries: readonly StoredEntry[],
  before: readonly StoredEntry[],
  answered: readonly ImMessage[],
) => {
  const known = new Set([...before.map(({ id }) => id), ...answered.map(({ idClient }) => idClient)])
  return entries.filter(({ type, id }) => type !== 'time' && !known.has(id))
}
