import { simplified } from '../../app/data/characters.ts'
import { PrefectureTable, prefectureOf } from '../../app/data/places/PrefectureTable.ts'
import { type Station, StationTable } from '../../app/data/places/StationTable.ts'
import type { Fields } from '../records/input.ts'
import type { Doc } from '../records/store.ts'
import { chosen } from './filters.ts'

/** Where work is, and how far that is from the places that a list is narrowed to. */

type Opening = Doc<'position'>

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

/** How addresses begin, with or without 都 or 県. */
const beginnings = PrefectureTable.all.map(({ code, name }) => ({ code, name: simplified(name.slice(0, -1)) }))

/** An IT case may have its place in words alone. */
const prefectureIn = (address = '') => {
  const typed = simplified(address.trim())
  return beginnings.find(({ name }) => typed.startsWith(name))?.code
}

/** The railway lines that stop where work is: at a large station there are many, of which it names one. */
export const linesAt = ({ line, station }: Opening) => {
  const group = StationTable.get(station)?.group
  const stops = group ? StationTable.all.filter(stop => stop.group === group) : []
  return [...(line ? [line] : []), ...stops.map(stop => stop.line)]
}

/** Work this near to a chosen station is within walking distance, in km. */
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
    const { station, city: own, address } = position
    if (isAnywhere(position)) return 0
    if (!stations.length && !lines.size) {
      const isThere = !city.length || isIn(city, own || prefectureIn(address?.address))
      return isThere ? 0 : Number.POSITIVE_INFINITY
    }
    const at = StationTable.get(station)
    if (!at) return Number.POSITIVE_INFINITY
    const nearest = Math.min(...stations.map(chosenOne => kilometres(chosenOne, at)))
    if (nearest <= walk) return nearest
    return lines.has(at.group) ? walk : Number.POSITIVE_INFINITY
  }
}
