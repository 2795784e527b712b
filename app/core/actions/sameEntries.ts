import { isEqual } from 'es-toolkit/predicate/isEqual'

type Names<Entry> = readonly (keyof Entry)[]

export const isAlike = <Entry>(one: Entry, other: Entry, names: Names<Entry>) =>
  names.every(name => isEqual(one[name] ?? '', other[name] ?? ''))

export const fieldsOf = <Entry extends object>(entry: Entry) => Object.keys(entry) as (keyof Entry)[]

/** Extends the known pairs of indexes. Equal entries are matched in their order. */
const pair = <Entry>(
  before: readonly Entry[],
  now: readonly Entry[],
  isSame: (one: Entry, other: Entry) => boolean,
  known: readonly number[] = before.map(() => -1),
) => {
  const places = [...known]
  for (const [at, entry] of before.entries()) {
    if (places[at] === -1) places[at] = now.findIndex((other, place) => !places.includes(place) && isSame(entry, other))
  }
  return places
}

/** True if all common fields are equal: the server adds and removes fields of its own. */
const wholly =
  <Entry extends object>(same: Names<Entry>) =>
  (one: Entry, other: Entry) =>
    isAlike(one, other, [...same, ...fieldsOf(one).filter(name => name in other)])

/** Number of entries in two lists without an equal one in the other list. */
export const difference = <Entry extends object>(
  before: readonly Entry[],
  now: readonly Entry[],
  same: Names<Entry>,
) => {
  const pairs = pair(before, now, wholly(same)).filter(place => place >= 0).length
  return before.length + now.length - 2 * pairs
}

/**
 * Maps each index of a list to its index in a later version; -1 for removed entries. Entries have no ids: `same` names
 * the fields that usually identify them. If one of two equal entries was removed, the one at `pressed` is assumed to
 * remain.
 */
export const placesIn = <Entry extends object>(
  before: readonly Entry[],
  now: readonly Entry[],
  same: Names<Entry>,
  pressed: readonly number[] = [],
) => {
  const whole = pair(before, now, wholly(same))
  for (const [at, one] of before.entries()) {
    if (!pressed.includes(at) || whole[at] !== -1) continue
    const isTwin = (other: Entry, place: number) =>
      whole[place] !== -1 && !pressed.includes(place) && wholly(same)(one, other)
    const twin = before.findLastIndex(isTwin)
    if (twin >= 0) [whole[at], whole[twin]] = [whole[twin] ?? -1, -1]
  }
  const known = pair(before, now, (one, other) => isAlike(one, other, same), whole)
  /** True for the only similar entry that is new to the user: it was changed elsewhere. */
  const isSuccessor = (one: Entry, other: Entry) => {
    const isNear = (entry: Entry) => same.filter(name => !isAlike(one, entry, [name])).length === 1
    return isNear(other) && now.filter((entry, place) => !known.includes(place) && isNear(entry)).length === 1
  }
  return pair(before, now, isSuccessor, known)
}
