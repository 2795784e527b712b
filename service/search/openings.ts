import { PrefectureTable, prefectureOf } from '../../app/data/places/PrefectureTable.ts'
import { type Station, StationTable } from '../../app/data/places/StationTable.ts'
import { type Fields, texts } from '../records/input.ts'
import type { Doc, Store } from '../records/store.ts'
import { mostFirst } from '../records/yielding.ts'
import { isMeantFor, isOpen, type Person } from '../rights/rights.ts'
import { sightOf } from '../rights/sight.ts'
import { matching, type Search } from './search.ts'
import { interest } from './visits.ts'

/** What is offered to those who look for work, and what the filters of their lists mean. */

export type Opening = Doc<'position'>

/** Tells which positions and engineers a person has turned away, themselves or with their company or recruiter. */
export const turnedAway = (store: Store, me: Person | undefined) => {
  const { hasBlocked } = sightOf(store, me)
  return ({ _id, company, boss }: Opening | Doc<'itTalent'>) => [_id, company, boss].some(hasBlocked)
}

/** The open positions that a person looks for and has not turned away, the newest first. */
export const openings = (store: Store, me: Person | undefined, search: Search<Opening>) => {
  const isTurnedAway = turnedAway(store, me)
  const isThere = (position: Opening) => isOpen(position) && isMeantFor(me, position)
  const limits = [isThere, ...search.limits, (position: Opening) => !isTurnedAway(position)]
  return matching(store.latest('position'), { ...search, limits })
}

/** Whether a record is in a state that a list can be narrowed to; "5" is published and expired. */
export const inState = (wanted: unknown) => (record: { status?: string; invalidTime?: string }) => {
  if (!wanted) return true
  return wanted === (record.status === '0' && !isOpen(record) ? '5' : record.status)
}

/** What a row shows of a position's company and recruiter. */
export const publisherOf = (store: Store, { company: id, boss }: Opening) => {
  const company = store.byId('company', id)
  const card = store.byId('user', boss)?.card
  return {
    companyName: company?.shortName || company?.name,
    companyStatus: company?.status,
    companyIndustry: company?.industry,
    companySize: company?.size,
    bossAvatar: card?.avatar,
    bossName: card?.name,
    bossPosition: card?.position,
  }
}

/** The codes that a filter asks for; none when it sets no limit. */
export const chosen = (value: unknown, noLimit = '') => {
  const codes = texts(Array.isArray(value) ? value : [value]).filter(Boolean)
  return codes.includes(noLimit) ? [] : codes
}
/** Whether a value, or one of several, is among the codes; without codes there is no limit. */
export const isAmong = (codes: readonly string[], ...values: (string | undefined)[]) =>
  !codes.length || values.some(value => value !== undefined && codes.includes(value))

/** A prefecture holds all its municipalities. */
export const isIn = (places: readonly string[], city = '') =>
  !places.length ||
  places.some(place => (PrefectureTable.get(place) ? city.startsWith(place.slice(0, 2)) : city === place))

/** The same where either side may name the whole prefecture or a part of it. */
export const isNear = (places: readonly string[], place: string) =>
  isIn(places, place) || (Boolean(PrefectureTable.get(place)) && places.some(other => isIn([place], other)))

/** Whether a place lies in the region of one of the others: from there one still gets to work. */
export const isAround = (places: readonly string[], place = '') =>
  places.some(other => prefectureOf(other)?.area === prefectureOf(place)?.area)

/** Work that is done at home, and names no place, is everywhere. */
export const isAnywhere = ({ type, workPlace, city, station }: Opening) =>
  type === '2' && workPlace === true && !city && !station

const walk = 2
const kilometres = (a: Station, b: Station) =>
  Math.hypot(
    (Number(a.latitude) - Number(b.latitude)) * 111,
    (Number(a.longitude) - Number(b.longitude)) * 111 * Math.cos((Number(a.latitude) * Math.PI) / 180),
  )

/** How far a position is from the chosen stations or lines, in km; Infinity when that is too far. */
export const distanceFrom = (place: Fields) => {
  const stations = chosen(place.station).flatMap(code => StationTable.get(code) ?? [])
  const lines = new Set(chosen(place.line).flatMap(line => StationTable.on(line).map(({ group }) => group)))
  const city = chosen(place.city)
  return (position: Opening) => {
    const { station, city: own } = position
    if (isAnywhere(position)) return 0
    if (!stations.length && !lines.size) return isIn(city, own) ? 0 : Number.POSITIVE_INFINITY
    const at = StationTable.get(station)
    if (!at) return Number.POSITIVE_INFINITY
    const nearest = Math.min(...stations.map(chosenOne => kilometres(chosenOne, at)))
    if (nearest <= walk) return nearest
    return lines.has(at.group) ? walk : Number.POSITIVE_INFINITY
  }
}

/** "薪资面议" among the bands of pay. */
export const PAY_OPEN = '0100'

export type Range = readonly [least: number, most: number]
const everything: Range = [0, Number.POSITIVE_INFINITY]

/** An end of a range; a text such as "不限" is none. */
const end = (value: unknown, otherwise: number) => {
  const number = value === '' || value === null ? Number.NaN : Number(value)
  return Number.isFinite(number) ? number : otherwise
}
export const range = (least: unknown, most: unknown): Range => [end(least, 0), end(most, Number.POSITIVE_INFINITY)]

/** What an entry such as "500-800円", "10万以下" or "1500円以上" says. */
export const rangeIn = (text: string): Range => {
  const [first, second] = (text.match(/\d+/g) ?? []).map(Number)
  if (first === undefined) return everything
  if (text.includes('以下')) return [0, first]
  return [first, second ?? Number.POSITIVE_INFINITY]
}

/** A key below 0 or of 9999 stands for all beyond that end of the scale. */
export const payOf = ({ salary }: Opening): Range => {
  const least = Number(salary?.from ?? 0)
  const most = Number(salary?.to ?? 0)
  return [Math.max(0, least), most === 9999 ? Number.POSITIVE_INFINITY : Math.abs(most) || Math.abs(least)]
}
/** Whether two ranges have something in common; the wanted one ends below its upper end. */
export const overlaps = ([least, most]: Range, [from, to]: Range) => to >= least && from < Math.max(most, least + 1)
export const pays = (wanted: Range, position: Opening) => overlaps(wanted, payOf(position))

/** What is looked at most comes first; among equals the order stays. */
export const byInterest = (store: Store, positions: Opening[]) => {
  const looks = interest(store, 'position')
  return mostFirst(positions, ({ _id, bonus }) => looks(_id) + (bonus ? 2 : 0))
}

/** Positions in the order that a list asks for; without one that is known they stay as they were found. */
export const inOrder = async (
  store: Store,
  found: Opening[],
  sort: unknown,
  distance: (position: Opening) => number,
) => {
  if (sort === 'recommend') return byInterest(store, found)
  if (sort === 'salary') return found.toSorted((a, b) => payOf(b)[0] - payOf(a)[0])
  if (sort !== 'distance') return found
  const away = found.map(position => ({ position, km: distance(position) }))
  // Two that are nowhere near are equally far.
  return away.sort((a, b) => (a.km === b.km ? 0 : a.km - b.km)).map(({ position }) => position)
}

/** What people call a kind of work, beside its name. */
export const everydayNames = (store: Store) => {
  const names = Map.groupBy(store.all('positionMapping'), ({ position }) => position)
  return (position?: string) => (names.get(position) ?? []).map(({ name }) => name)
}

/** The names of IT categories by their ids, which stand for something else in other groups. */
export const categoryNames = (store: Store, groups: RegExp) =>
  new Map(
    store
      .all('category', ({ group = '' }) => groups.test(group))
      .map(({ categoryId = '', value = '' }) => [categoryId, value]),
  )
const known = /^(Env|Qualify|Role|WorkProcess)/
const maker = /^Qualify\/.*?(SAP|Cisco)/
/** What engineers know and do: languages and the like, phases, roles and certificates, such as "SAP MM" or "Cisco CCNA". */
export const itNames = (store: Store) =>
  new Map(
    store
      .all('category', ({ group = '' }) => known.test(group))
      .map(({ categoryId = '', group = '', value = '' }) => {
        const [, made] = maker.exec(group) ?? []
        return [categoryId, made ? `${made} ${value}` : value]
      }),
  )
