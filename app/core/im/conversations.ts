import { groupBy } from 'es-toolkit/array/groupBy'
import { pickBy } from 'es-toolkit/object/pickBy'
import type { ImMessage } from '#/platform/im'
import {
  isKind,
  type Payload,
  type StoredEntry,
  type StoredLists,
  type StoredMessage,
  type TimeMarker,
} from '../storage/records/messages.ts'
import { objectid } from '../utils/objectid.ts'

/** A conversation's list on the device. */
interface EntryList {
  read(): Promise<readonly StoredEntry[]>
  add(choose: (entries: readonly StoredEntry[]) => StoredEntry[]): Promise<readonly StoredEntry[]>
}

/** Texts, numbers, truth values and lists of them. A bubble that is to draw anything else fails, and the screen with it. */
export const isDrawable = (value: unknown): boolean =>
  Array.isArray(value) ? value.every(isDrawable) : typeof value !== 'object' || value === null

/** What a message carries beside its text. One whose payload cannot be read or is of no known kind is a plain text. */
const readPayload = (custom = ''): Payload => {
  try {
    const payload = JSON.parse(custom)
    if (isKind(payload?.type)) return pickBy(payload, isDrawable) as Payload
  } catch {}
  return { type: 'text' }
}

/** No payload decides who a message is from. */
export const asEntry = (message: ImMessage, self: boolean, more: object = {}): StoredMessage => {
  const { text = '', custom, from, idClient: id } = message
  return { text, ...more, ...readPayload(custom), self, from, id }
}

const TIME_MARKER_MS = 600_000
let lasted: number | null = null

/** The time is shown again after ten minutes without it, in whichever conversation it was shown last. */
const markTime = (): TimeMarker[] => {
  const time = Date.now()
  // A clock may be set back.
  if (lasted !== null && Math.abs(time - lasted) <= TIME_MARKER_MS) return []
  lasted = time
  return [{ type: 'time', time, id: objectid() }]
}

/** Those that the list does not hold yet. */
const unknownTo = (entries: readonly StoredEntry[], messages: readonly ImMessage[]) => {
  const fresh = new Map(messages.map(message => [message.idClient, message]))
  for (const entry of entries) {
    if (!fresh.size) break
    if (entry.type !== 'time' && fresh.get(entry.id)?.from === entry.from) fresh.delete(entry.id)
  }
  return [...fresh.values()]
}

export interface Added {
  lists: StoredLists
  /** Why the device could not write some of them down; the lists that it can read hold them all the same. */
  failure?: unknown
}

/** Puts messages, the oldest first, into the lists of their conversations. Those of one call get one time at most. */
export const addMessages = async (
  listOf: (me: string, peer: string) => EntryList,
  me: string,
  messages: readonly ImMessage[],
  peer?: string,
): Promise<Added> => {
  const isMine = ({ from }: ImMessage) => peer !== undefined || from === me
  const byPeer = groupBy(messages, message => peer ?? (isMine(message) ? message.to : message.from))
  const added: Added = { lists: {} }
  await Promise.all(
    Object.entries(byPeer).map(async ([other, own]) => {
      const list = listOf(me, other)
      const adding = list.add(entries => {
        const fresh = unknownTo(entries, own)
        if (!fresh.length) return []
        return [...fresh.map(message => asEntry(message, isMine(message))).reverse(), ...markTime()]
      })
      const entries = await adding.catch(failure => {
        added.failure = failure
        return list.read().catch(() => undefined)
      })
      if (entries) added.lists[other] = entries
    }),
  )
  return added
}
