import { pick } from 'es-toolkit/object/pick'
import { difference, fieldsOf, isAlike, placesIn } from './sameEntries'

/** What the entries of a list have in common. They have no id, and two may be alike in everything. */
export interface EntryKind<Entry> {
  /** What most often tells an entry from all others. */
  same: readonly (keyof Entry)[]
  /** Fields that only say something together: who changes one of them means the others, too. */
  joint?: readonly (readonly (keyof Entry)[])[]
  /** The order of the whole list. */
  order?: (one: Entry, other: Entry) => number
}

export interface EntryChange<Entry> {
  /** The entry's place in the list that the person saw; a new one has a number of its own. */
  key: number
  /** What becomes of the entry, or what makes that of it as it is by then; without any, it goes. */
  after?: Entry | ((now: Entry) => Entry)
}

/** What nobody here has seen has no key. */
interface Keyed<Entry> {
  entry: Entry
  key?: number
}

interface Kept<Entry> {
  /** The list as the person saw it, then as it was sent: without an answer nobody knows which of them holds. */
  versions: readonly (readonly Keyed<Entry>[])[]
  /** What was written here and may have arrived. */
  written: readonly { key: number; entry: Entry }[]
}

/**
 * A list while a form changes entries of it. What the server holds by now is laid beside the list that the person saw:
 * so a change goes to the entry that was pressed, and of that it writes over only what the person has changed.
 */
export class ListDraft<Entry extends object> {
  /** What is left of it with a form that is given back. */
  toKeep: Kept<Entry>
  private readonly kind: EntryKind<Entry>

  constructor(kind: EntryKind<Entry>, seen: readonly Entry[] = []) {
    this.kind = kind
    this.toKeep = { versions: [seen.map((entry, key) => ({ entry, key }))], written: [] }
  }

  private get seen() {
    return this.toKeep.versions[0] ?? []
  }

  /** As the person sees it once these changes are made, one for each key. */
  shown = (changes: readonly EntryChange<Entry>[]) => this.changed(this.seen, changes)

  /** The changes made to the list as it is now; other entries stay. They are idempotent: a retry changes nothing more. */
  sent(now: readonly Entry[], changes: readonly EntryChange<Entry>[]) {
    const list = this.changed(this.keyed(now, changes), changes)
    const { versions, written } = this.toKeep
    const entries = changes.flatMap(({ key, after }) => (typeof after === 'object' ? [{ key, entry: after }] : []))
    this.toKeep = { versions: [...versions, list], written: [...written, ...entries] }
    return list.map(({ entry }) => entry)
  }

  /** Goes by the version that is most like what the server holds; of two, by the later one. */
  private keyed(now: readonly Entry[], changes: readonly EntryChange<Entry>[]): Keyed<Entry>[] {
    const { same } = this.kind
    const versions = this.toKeep.versions.map(list => {
      const entries = list.map(({ entry }) => entry)
      return { list, entries, difference: difference(entries, now, same) }
    })
    const { list, entries } = versions.reduce((best, next) => (next.difference <= best.difference ? next : best))
    const pressed = changes.map(({ key }) => list.findIndex(entry => entry.key === key)).filter(at => at >= 0)
    const places = placesIn(entries, now, same, pressed)
    return now.map((entry, place) => ({ entry, key: list[places.indexOf(place)]?.key }))
  }

  private changed(list: readonly Keyed<Entry>[], changes: readonly EntryChange<Entry>[]) {
    const changed = changes.reduce(this.withChange, list)
    const { order } = this.kind
    const isWritten = changes.some(({ after }) => after)
    return order && isWritten ? changed.toSorted((one, other) => order(one.entry, other.entry)) : changed
  }

  private withChange = (list: readonly Keyed<Entry>[], { key, after }: EntryChange<Entry>) => {
    const known = list.findIndex(entry => entry.key === key)
    const now = (list[known] ?? this.seen[key])?.entry
    const next = typeof after === 'function' ? now && after(now) : after
    if (!next) return list.filter(entry => entry.key !== key)
    // A form that is opened anew may repeat what was saved before, when only the answer was lost.
    const isRepeated = ({ entry, key }: Keyed<Entry>) => key === undefined && isAlike(entry, next, fieldsOf(next))
    const at = known < 0 ? list.findIndex(isRepeated) : known
    // A conflict: where another phone has changed the entry so much that it is not found again, both versions stay.
    if (at < 0) return [...list, { entry: next, key }]
    const changed = typeof after === 'function' ? next : pick(next, this.changedHere(key, next))
    return list.with(at, { entry: { ...list[at]?.entry, ...changed }, key })
  }

  /** The fields in which the entry differs from what the person saw, or did when it was sent before. */
  private changedHere(key: number, entry: Entry) {
    const fields = fieldsOf(entry)
    const seen = this.seen[key]?.entry
    if (!seen) return fields
    const written = [entry, ...this.toKeep.written.flatMap(known => (known.key === key ? known.entry : []))]
    const isChanged = (name: keyof Entry) => written.some(entry => !isAlike(entry, seen, [name]))
    const { joint = [] } = this.kind
    return fields.filter(name => (joint.find(names => names.includes(name)) ?? [name]).some(isChanged))
  }
}
