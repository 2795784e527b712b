import { mapValues } from 'es-toolkit/object/mapValues'
import { lazy } from '../../app/data/lazy.ts'
import { coordinatesOf } from '../../app/data/places/coordinates.ts'
import { type Station, StationTable } from '../../app/data/places/StationTable.ts'
import type { AnyPosition } from '../../contract/index.ts'

export interface Point {
  lat: number
  lng: number
}

export const pointOf = (station: Station): Point => mapValues(coordinatesOf(station), Number)

/** Picture of the map around a point; its id encodes the point. */
export const mapAt = ({ lat, lng }: Point) =>
  `d3${String(Math.round(lat * 1e5)).padStart(9, '0')}${String(Math.round(lng * 1e5)).padStart(13, '0')}`

const mapsOfStations = lazy(() => new Set(StationTable.all.map(station => mapAt(pointOf(station)))))

/** Beyond it a station is in another part of the city. */
export const MAX_WALK_KM = 2
type Place = { readonly [side in 'lat' | 'lng']: string | number }
export const kilometres = (a: Place, b: Place) =>
  Math.hypot(
    (Number(a.lat) - Number(b.lat)) * 111,
    (Number(a.lng) - Number(b.lng)) * 111 * Math.cos((Number(a.lat) * Math.PI) / 180),
  )

/**
 * Moves an hourly job from a distant station to its own: the service geocodes addresses by stations, and may find one in
 * another part of the city. Exact points, which other clients send, stay.
 */
export const atOwnStation = ({ type, station, location }: Partial<AnyPosition>): Partial<AnyPosition> => {
  const own = type === '1' ? StationTable.get(station) : undefined
  if (!own || !location) return {}
  const point = pointOf(own)
  const addressMap = mapAt(point)
  const former = mapAt(mapValues(location, Number))
  if (kilometres(point, location) <= MAX_WALK_KM || !mapsOfStations().has(former)) return {}
  return { location: point, addressMap, distance: '0.00' }
}
