import { lazy } from '#/data/lazy'
import { MunicipalityTable, PrefectureTable, prefectureOf } from '#/data/places/PrefectureTable'

/** Name of a prefecture or municipality. */
export const cityName = (code?: string | null) => PrefectureTable.text(code) || MunicipalityTable.text(code)

// Names repeat between prefectures: the first one in the table wins.
const codes = lazy(() => {
  const byName = new Map<string, string>()
  for (const { code, name } of PrefectureTable.all.flatMap(prefecture => [prefecture, ...prefecture.city])) {
    if (!byName.has(name)) byName.set(name, code)
  }
  return byName
})
export const cityCode = (name: string) => codes().get(name) ?? ''

/** Code of the prefecture that contains a place. */
export const area = (code?: string | null) => (code && cityName(code) ? (prefectureOf(code)?.code ?? '') : '')

export const rad = (degrees: number) => (degrees * Math.PI) / 180

const EARTH_RADIUS = 6378137

/** Distance in metres. */
export function getDistance(longitude1: number, latitude1: number, longitude2: number, latitude2: number): string {
  const square = (angle: number) => Math.sin(angle / 2) ** 2
  const from = rad(latitude1)
  const to = rad(latitude2)
  const chord = square(from - to) + Math.cos(from) * Math.cos(to) * square(rad(longitude1) - rad(longitude2))
  return (Math.round(EARTH_RADIUS * 2 * Math.asin(Math.sqrt(chord)) * 10_000) / 10_000).toFixed(2)
}
