import { getHistoryTime } from '#/core/helper/historyTime'
import { objectid } from '#/core/tool/objectid'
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

/** How much of its history the messaging service is asked for where the device knows the conversation. */
export const HISTORY = 100

const keyOf = (entry: StoredEntry) => (entry.type === 'time' ? entry.time : entry.id)

/**
 * The conversation with the service's answer in place of what it tells of. What has come since the question, when the
 * list held `before`, stays above it, and what is older than the answer below.
 */
export const merged = (
  entries: readonly StoredEntry[],
  before: readonly StoredEntry[],
  answered: readonly ImMessage[],
  me: string,
): readonly StoredEntry[] => {
  const told = new Set(answered.map(({ idClient }) => idClient))
  const known = new Set([...told, ...before.slice(0, 2 * HISTORY).map(({ id }) => id)])
  const since = entries.findIndex(({ id }) => known.has(id))
  const fresh = entries.slice(0, since < 0 ? entries.length : since).filter(({ type }) => type !== 'time')

  const oldest = entries.findIndex(({ id }) => id === answered[0]?.idClient)
  const isApart = answered.length >= HISTORY && !entries.some(({ id }) => told.has(id))
  const older = oldest >= 0 ? entries.slice(oldest + 1) : isApart ? entries.slice(fresh.length) : []
  const [first] = older
  if (oldest >= 0 && first?.type === 'time') older.shift()

  // Entries that stay the same are not drawn again.
  const here = new Map(entries.slice(0, entries.length - older.length).map(entry => [keyOf(entry), entry]))
  const rebuilt = rebuild(answered, me).map(entry => here.get(keyOf(entry)) ?? entry)
  const result = [...fresh, ...rebuilt, ...older]
  const isSame = result.length === entries.length && rebuilt.every((entry, at) => entry === entries[fresh.length + at])
  return isSame ? entries : result
}
