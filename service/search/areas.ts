import { minBy } from 'es-toolkit/array/minBy'
import { memoize } from 'es-toolkit/function/memoize'
import { simplified } from '../../app/data/characters.ts'
import { lazy } from '../../app/data/lazy.ts'
import { AreaTable } from '../../app/data/places/AreaTable.ts'
import { type Coordinates, coordinatesOf } from '../../app/data/places/coordinates.ts'
import {
  type Municipality,
  MunicipalityTable,
  PrefectureTable,
  prefectureOf,
} from '../../app/data/places/PrefectureTable.ts'
import { RailwayLineTable } from '../../app/data/places/RailwayLineTable.ts'
import { StationTable } from '../../app/data/places/StationTable.ts'
import { townHallsIn, townHallsOf } from '../../app/data/places/townHalls.ts'
import { wardStations } from '../../app/data/places/wardStations.ts'
import { kilometres, MAX_WALK_KM } from '../records/mapPoints.ts'
import { isCommutable, MAX_COMMUTE_KM } from './places.ts'
import { readings } from './thesaurus.ts'

/** Places that a search names: regions, prefectures, municipalities, railway lines and stations. */

/** Codes of a work place, a wish or a subscription. */
export interface Place {
  city?: string
  line?: string | null
  station?: string | null
}

const groupOf = (station?: string | null) => StationTable.get(station)?.group

const TOKYO = '13'
const wards = lazy(
  () => new Map(Object.entries(wardStations).flatMap(([ward, names]) => names.split(' ').map(name => [name, ward]))),
)
/** The municipality of a station: in most cases the one with the nearest town hall. */
const municipalityAt = memoize((group: string) => {
  const station = StationTable.get(group)
  if (!station) return undefined
  const halls = townHallsIn(station.place)
  const ward = station.place === TOKYO ? wards().get(station.name) : undefined
  const own = ward && halls.find(({ municipality }) => municipality.name === ward)
  return (own || minBy(halls, hall => kilometres(hall.at, coordinatesOf(station))))?.municipality.code
})

/** Names without the operator, the section and the ending: 東京メトロ銀座線 is 銀座. */
const stemOf = (name: string) => simplified(name).replace(/(?<=..)[都府县市区町村]$/, '')
const byStem = <Entry extends { readonly code: string; readonly name: string }>(all: readonly Entry[]) =>
  Map.groupBy(all, ({ name }) => stemOf(name))
const prefectures = lazy(() => byStem(PrefectureTable.all))
const municipalities = lazy(() => byStem(MunicipalityTable.all))
const stations = lazy(() => Map.groupBy(StationTable.all, ({ name }) => simplified(name)))
const lines = lazy(() => Map.groupBy(RailwayLineTable.all, ({ name }) => simplified(name)))
/** Entries whose name contains a word: 西新宿 and 新宿三丁目 for 新宿. */
const containing = <Entry>(names: ReadonlyMap<string, Entry[]>, word: string) =>
  [...names].flatMap(([name, entries]) => (name.includes(word) ? entries : []))
// 中国 is the country.
const regions = lazy(() => byStem(AreaTable.all.filter(({ name }) => name !== '中国')))

const CLOSE = 4
const AROUND = 3
const IN_PREFECTURE = 2
/** If there is nothing, people see the nearest offers within reach. */
export const BEYOND = 0.5
const STEP_KM = 5
/**
 * How well a place lies in a named one: 4 for the very place, 3 within its municipality or walking distance, below 1 for
 * those that a commuter reaches, 0 elsewhere.
 */
type Area = (place: Place) => number

/** A subscribed line without a station includes all of its stations. */
const isAt = (codes: readonly string[]) => {
  const groups = new Set(codes.map(groupOf))
  const lines = new Set(codes.map(code => StationTable.get(code)?.line))
  return ({ station, line }: Place) => (station ? groups.has(groupOf(station)) : Boolean(line && lines.has(line)))
}

/** 京成线 are all lines of 京成. */
const areaOfLine = (word: string, stem: string): Area | undefined => {
  const exact = containing(lines(), word)
  const codes = (exact.length ? exact : containing(lines(), stem)).map(({ code }) => code)
  const isOn = isAt(codes.flatMap(line => StationTable.on(line).map(({ code }) => code)))
  return codes.length ? place => (codes.includes(place.line ?? '') || isOn(place) ? CLOSE : 0) : undefined
}

/** Beginning of the codes of Tokyo's wards, which are as large as cities. */
const TOKYO_WARDS = '131'
const isCity = ({ name, code }: Municipality) => name.endsWith('市') || code.startsWith(TOKYO_WARDS)
/** Those that meet a test, or all if none does. */
const preferred = <Entry>(all: readonly Entry[], test: (one: Entry) => boolean) => {
  const some = all.filter(test)
  return some.length ? some : all
}
/** Towns and stations of a name. 神户 is the city: towns and stations in other prefectures do not count beside one. */
const areaOfTown = (word: string, stem: string, isStation: boolean): Area | undefined => {
  const called = isStation ? [] : (municipalities().get(stem) ?? [])
  const towns = preferred(
    preferred(called, ({ name }) => simplified(name) === word),
    isCity,
  )
  const prefectureNumbers = new Set(towns.map(({ code }) => code.slice(0, 2)))
  const stop = isStation ? stem : word
  const stops = (stations().has(stop) ? containing(stations(), stop) : []).filter(
    ({ place }) => !towns.some(isCity) || prefectureNumbers.has(place),
  )
  for (const { place } of stops) prefectureNumbers.add(place)
  if (!prefectureNumbers.size) return undefined
  const isThere = isAt(stops.map(({ code }) => code))
  const codes = towns.map(({ code }) => code)
  const centres = stops.filter(({ name }) => simplified(name) === stop).map(coordinatesOf)
  const halls = towns.flatMap(townHallsOf)
  return place => {
    if (isThere(place)) return CLOSE
    if (codes.includes(place.city ?? '')) return AROUND
    const station = StationTable.get(place.station)
    if (station) {
      const at = coordinatesOf(station)
      const awayFrom = (points: readonly Coordinates[]) => Math.min(...points.map(point => kilometres(point, at)))
      if (codes.includes(municipalityAt(station.group) ?? '') || awayFrom(centres) <= MAX_WALK_KM) return AROUND
      const away = awayFrom([...centres, ...halls])
      return away <= MAX_COMMUTE_KM ? BEYOND / (1 + Math.floor(away / STEP_KM)) : 0
    }
    // Whoever looks for work in the whole prefecture would come here, too.
    const prefecture = place.line ? undefined : PrefectureTable.get(place.city)
    return prefecture && prefectureNumbers.has(prefecture.code.slice(0, 2)) ? IN_PREFECTURE : 0
  }
}

const areaOf = (word: string): Area | undefined => {
  // Some stations are called 学 or 长.
  if (!word[1]) return undefined
  const [, stem = word, ending = ''] = /^(..+?)([都府县市区町村站线])$/.exec(word) ?? []
  if (ending === '线') return areaOfLine(word, stem)
  const region = regions().get(word)?.[0]
  if (region) return ({ city = '' }) => (prefectureOf(city)?.area === region.code ? CLOSE : 0)
  const prefecture = '站市'.includes(ending) && ending ? undefined : prefectures().get(stem)?.[0]
  if (prefecture) {
    return ({ city = '' }) => {
      if (prefectureOf(city) === prefecture) return CLOSE
      return city && isCommutable(prefecture.code, city) ? BEYOND : 0
    }
  }
  return areaOfTown(word, stem, ending === '站')
}

/** What people call places, such as 歌舞伎町 in 新宿. */
const nicknames = new Map(readings.flatMap(([name = '', , ...others]) => others.map(other => [other, name] as const)))
const known = new Map<string, Area>()
/** Area that a word names; undefined if it is no place. 新宿区 and 新宿駅 are less than 新宿. */
export const areaNamed = (word: string) => {
  const area = known.get(word) ?? areaOf(nicknames.get(word) ?? word)
  // Memory leak: the cache only keeps names, as people type other texts without end.
  if (area) known.set(word, area)
  return area
}
