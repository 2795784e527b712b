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

/** Stored list of a conversation. */
interface EntryList {
  read(): Promise<readonly StoredEntry[]>
  add(choose: (entries: readonly StoredEntry[]) => StoredEntry[]): Promise<readonly StoredEntry[]>
}

/** True for texts, numbers, booleans and lists of them. Anything else would crash the message bubble and its screen. */
export const isDrawable = (value: unknown): boolean =>
  Array.isArray(value) ? value.every(isDrawable) : typeof value !== 'object' || value === null

/** Parses the payload of a message. A damaged or unknown one becomes a plain text. */
const readPayload = (custom = ''): Payload => {
  try {
    const payload = JSON.parse(custom)
    if (isKind(payload?.type)) return pickBy(payload, isDrawable) as Payload
  } catch {}
  return { type: 'text' }
}

/** Sender and time never come from the payload. */
export const asEntry = (message: ImMessage, self: boolean, more: object = {}): StoredMessage => {
  const { text = '', custom, from, idClient: id } = message
  return { text, ...more, ...readPayload(custom), self, from, id }
}

const TIME_MARKER_MS = 600_000
let lasted: number | null = null

/** True if the next message gets a time marker: after ten minutes, counted over all conversations. */
export const isTimeDue = () =>
  // The clock may have been set back.
  lasted === null || Math.abs(Date.now() - lasted) > TIME_MARKER_MS

const markTime = (): TimeMarker[] => {
  const time = Date.now()
  if (!isTimeDue()) return []
  lasted = time
  return [{ type: 'time', time, id: objectid() }]
}

/** Messages that the list does not contain yet. */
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
  /** Reason why some lists could not be stored; in memory they are complete. */
  failure?: unknown
}

/** Adds messages, given the oldest first, to their conversations, with at most one time marker for each call. */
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
