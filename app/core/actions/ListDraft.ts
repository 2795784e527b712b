import { pick } from 'es-toolkit/object/pick'
import { difference, fieldsOf, isAlike, placesIn } from './sameEntries'

/** Rules for comparing entries of a list. Entries have no id, and two may be equal. */
export interface EntryKind<Entry> {
  /** Fields that usually identify an entry. */
  same: readonly (keyof Entry)[]
  /** Fields that belong together: a change of one overwrites all of them. */
  joint?: readonly (readonly (keyof Entry)[])[]
  /** Sort order of the list. */
  order?: (one: Entry, other: Entry) => number
}

export interface EntryChange<Entry> {
  /** Index of the entry in the list that the user saw; a new one has an unused number. */
  key: number
  /** The changed entry, or a function that changes its latest version; undefined removes it. */
  after?: Entry | ((now: Entry) => Entry)
}

/** Entries that the user has not seen have no key. */
interface Keyed<Entry> {
  entry: Entry
  key?: number
}

interface Kept<Entry> {
  /** The list as the user saw it, then as it was sent: without a reply either may be stored. */
  versions: readonly (readonly Keyed<Entry>[])[]
  /** Entries that were sent and may have arrived. */
  written: readonly { key: number; entry: Entry }[]
}

/**
 * A draft of a list. It merges the user's changes into the server's latest version: a change goes to the entry that was
 * opened, and overwrites only the fields that the user has changed.
 */
export class ListDraft<Entry extends object> {
  /** State to restore after a restart. */
  toKeep: Kept<Entry>
  private readonly kind: EntryKind<Entry>

  constructor(kind: EntryKind<Entry>, seen: readonly Entry[] = []) {
    this.kind = kind
    this.toKeep = { versions: [seen.map((entry, key) => ({ entry, key }))], written: [] }
  }

  private get seen() {
    return this.toKeep.versions[0] ?? []
  }

  /** The list as the user sees it after these changes; one change for each key. */
  shown = (changes: readonly EntryChange<Entry>[]) => this.changed(this.seen, changes)

  /** Applies the changes to the latest list; other entries stay. Idempotent, so that a retry changes nothing. */
  sent(now: readonly Entry[], changes: readonly EntryChange<Entry>[]) {
    const list = this.changed(this.keyed(now, changes), changes)
    const { versions, written } = this.toKeep
    const entries = changes.flatMap(({ key, after }) => (typeof after === 'object' ? [{ key, entry: after }] : []))
    this.toKeep = { versions: [...versions, list], written: [...written, ...entries] }
    return list.map(({ entry }) => entry)
  }

  /** Matches the latest list with the most similar known version; on a tie with the later one. */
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
    // A restored form may repeat a save whose reply was lost.
    const isRepeated = ({ entry, key }: Keyed<Entry>) => key === undefined && isAlike(entry, next, fieldsOf(next))
    const at = known < 0 ? list.findIndex(isRepeated) : known
    // Conflict: another phone has changed the entry beyond recognition. Keep both versions.
    if (at < 0) return [...list, { entry: next, key }]
    const changed = typeof after === 'function' ? next : pick(next, this.changedHere(key, next))
    return list.with(at, { entry: { ...list[at]?.entry, ...changed }, key })
  }

  /** Fields in which the entry differs from what the user saw, or from what was sent before. */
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
