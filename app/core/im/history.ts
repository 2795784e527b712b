import { CONST } from '#/core/CONST'
import { getHistoryTime } from '#/core/helper/historyTime'
import { signedInUserId } from '#/core/state/session'
import { deviceStore } from '#/core/storage/deviceStore'
import type { StoredEntry } from '#/core/storage/records/messages'
import { objectid } from '#/core/utils/objectid'
import type { ImInstance, ImMessage } from '#/platform/im'
import { asEntry } from './conversations'

/** The list of a conversation as the messaging service remembers it; `messages` come the oldest first. */
export const rebuild = (messages: readonly ImMessage[], me: string): StoredEntry[] => {
  const now = Date.now()
  const entries = messages.flatMap((message, index): StoredEntry[] => {
    const { time } = message
    const entry = asEntry(message, message.from === me, { time: now })
    const isApart = getHistoryTime(messages[index - 1]?.time ?? 0, time)
    return isApart ? [{ type: 'time', time, id: objectid() }, entry] : [entry]
  })
  return entries.reverse()
}

/** How much of its history the messaging service is asked for where the device knows the conversation. */
const LIMIT = 100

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
  const last = entries.findLastIndex(({ id }) => told.has(id))
  const covered = entries.slice(0, Math.max(last + 1, entries.length - before.length))
  // Whatever the service does not know stays: nobody else keeps it.
  const fresh = covered.filter(({ type, id }) => type !== 'time' && !told.has(id))
  const older = entries.slice(covered.length)
  if (last >= 0 && older[0]?.type === 'time') older.shift()

  // Entries that stay the same are not drawn again.
  const here = new Map(entries.slice(0, covered.length + 1).map(entry => [keyOf(entry), entry]))
  const rebuilt = rebuild(answered, me).map(entry => here.get(keyOf(entry)) ?? entry)
  const result = [...fresh, ...rebuilt, ...older]
  const isSame =
    result.length === entries.length && rebuilt.every((entry, index) => entry === entries[fresh.length + index])
  return isSame ? entries : result
}

/** Takes over what the messaging service remembers of a conversation. */
export const syncHistory = async (nim: ImInstance, me: string, peer: string) => {
  const list = deviceStore.messages(me, peer)
  const before = await list.read()
  const history = await new Promise<ImMessage[]>((answer, failed) => {
    nim.getHistoryMsgs({
      scene: CONST.NIM.SCENE,
      to: peer,
      asc: true,
      limit: before.length ? LIMIT : undefined,
      done: (failure, result) => (failure || !result ? failed(failure) : answer(result.msgs)),
    })
  })
  if (signedInUserId() === me) await list.replace(entries => merged(entries, before, history, me))
}
