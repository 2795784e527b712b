import { isEqual } from 'es-toolkit/predicate/isEqual'

/** What the entries of a list have in common. They have no id, and two may be alike in everything. */
export interface EntryKind<Entry> {
  /** What most often tells an entry from all others. */
  same: readonly (keyof Entry)[]
  /** The order of the whole list. */
  order?: (one: Entry, other: Entry) => number
}

/** An entry, and the key by which its form knows it. */
export interface Keyed<Entry> {
  entry: Entry
  key?: number
}

export interface EntryChange<Entry> {
  key: number
  /** What becomes of the entry, or what makes that of it as it is by then; without any, it goes. */
  after?: Entry | ((now: Entry) => Entry)
}

const isAlike = <Entry extends object>(one: Entry, other: Entry, names: readonly (keyof Entry)[]) =>
  names.every(name => isEqual(one[name] ?? '', other[name] ?? ''))

const fieldsOf = <Entry extends object>(entry: Entry) => Object.keys(entry) as (keyof Entry)[]

/**
 * A list while a form changes entries of it. An entry is known by its place in the list that the person saw: what the
 * server holds by now is laid beside that, and the change goes to the entry that has come of it.
 */
export class EditedList<Entry extends object> {
  private readonly kind: EntryKind<Entry>
  /** The list as the person saw it, then as it was sent: without an answer nobody knows which of them holds. */
  private versions: readonly (readonly Keyed<Entry>[])[]

  constructor(kind: EntryKind<Entry>, seen: readonly Entry[] = []) {
    this.kind = kind
    this.versions = [seen.map((entry, key) => ({ entry, key }))]
  }

  /** What is left of it with a form that is given back. */
  get toKeep() {
    return this.versions
  }
  set toKeep(versions) {
    this.versions = versions
  }

  /** As the person sees it once these changes are made. */
  shown = (changes: readonly EntryChange<Entry>[]) => this.changed(this.versions[0] ?? [], changes)

  /** The changes made to the list as it is now; other entries stay. They are idempotent: a retry changes nothing more. */
  sent(now: readonly Entry[], changes: readonly EntryChange<Entry>[]) {
    const known = this.latest(now)
    const places = this.follow(known, now)
    const keyed = now.map((entry, place) => ({ entry, key: known[places.indexOf(place)]?.key }))
    const list = this.changed(keyed, changes)
    this.versions = [...this.versions, list]
    return list.map(({ entry }) => entry)
  }

  private changed(list: readonly Keyed<Entry>[], changes: readonly EntryChange<Entry>[]) {
    const changed = changes.reduce(this.withChange, list)
    const { order } = this.kind
    const isWritten = changes.some(({ after }) => after)
    return order && isWritten ? changed.toSorted((one, other) => order(one.entry, other.entry)) : changed
  }

  private withChange = (list: readonly Keyed<Entry>[], { key, after }: EntryChange<Entry>) => {
    const known = list.findIndex(entry => entry.key === key)
    const now = (list[known] ?? this.versions[0]?.[key])?.entry
    const next = typeof after === 'function' ? now && after(now) : after
    if (!next) return list.filter(entry => entry.key !== key)
    // A form that is opened anew may repeat what was saved before, when only the answer was lost.
    const isRepeated = ({ entry, key }: Keyed<Entry>) => key === undefined && isAlike(entry, next, fieldsOf(next))
    const at = known < 0 ? list.findIndex(isRepeated) : known
    // A conflict: where another phone has changed the entry so much that it is not found again, both versions stay.
    return at < 0 ? [...list, { entry: next, key }] : list.with(at, { entry: { ...list[at]?.entry, ...next }, key })
  }

  /** Which version the server holds, but for what was changed elsewhere. */
  private latest(now: readonly Entry[]) {
    const differences = this.versions.map(list => {
      const alike = this.pair(list, now, this.isWhole).filter(place => place >= 0)
      return list.length + now.length - 2 * alike.length
    })
    return this.versions[differences.lastIndexOf(Math.min(...differences))] ?? []
  }

  /** Where each entry stands in what has become of the list; -1 for one that is gone. */
  private follow(list: readonly Keyed<Entry>[], now: readonly Entry[]) {
    const whole = this.pair(list, now, this.isWhole)
    const same = this.pair(list, now, (one, other) => isAlike(one, other, this.kind.same), whole)
    /** Changed elsewhere: new to the person, and the only one that is much like it. */
    const isSuccessor = (one: Entry, other: Entry) => {
      const isNear = (entry: Entry) => this.kind.same.filter(name => !isAlike(one, entry, [name])).length === 1
      return isNear(other) && now.filter((entry, place) => !same.includes(place) && isNear(entry)).length === 1
    }
    return this.pair(list, now, isSuccessor, same)
  }

  /** Alike in all that both have: the server adds fields of its own, and takes them away. */
  private isWhole = (one: Entry, other: Entry) =>
    isAlike(one, other, [...this.kind.same, ...fieldsOf(one).filter(name => name in other)])

  /** Those that are alike go together in their order. */
  private pair(
    list: readonly Keyed<Entry>[],
    now: readonly Entry[],
    isSame: (one: Entry, other: Entry) => boolean,
    known: readonly number[] = list.map(() => -1),
  ) {
    const places = [...known]
    for (const [at, { entry }] of list.entries())
      if (places[at] === -1)
        places[at] = now.findIndex((other, place) => !places.includes(place) && isSame(entry, other))
    return places
  }
}
