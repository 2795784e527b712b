import { coordinatesOf } from '../../app/data/places/coordinates.ts'
import { prefectureOf } from '../../app/data/places/PrefectureTable.ts'
import { StationTable } from '../../app/data/places/StationTable.ts'
import type { seededRandom } from './random.ts'

/** Lines near which the sample people live and work, with the prefecture and a weight. */
const lines: readonly [line: string, prefecture: string, weight: number][] = [
  ['11302', '13', 8], // 山手線
  ['11312', '13', 4], // 中央線
  ['11332', '13', 3], // 京浜東北線
  ['28004', '13', 2], // 東西線
  ['28001', '13', 1], // 銀座線
  ['11332', '14', 3],
  ['26001', '14', 1], // 東横線
  ['11321', '11', 2], // 埼京線
  ['11332', '11', 1],
  ['11313', '12', 3], // 中央・総武線
  ['11623', '27', 3], // 大阪環状線
  ['99618', '27', 2], // 御堂筋線
  ['99513', '23', 2], // 名古屋の東山線
  ['99610', '26', 1], // 京都の烏丸線
  ['99905', '40', 2], // 福岡の空港線
  ['99102', '01', 1], // 札幌の南北線
]
const places = lines.flatMap(([line, prefecture, weight]) =>
  Array.from({ length: weight }, () => ({ line, prefecture })),
)

/** A random place near a station, in the forms that records need. */
export const somewhere = ({ pick }: ReturnType<typeof seededRandom>) => {
  const { line, prefecture } = pick(places)
  const station = pick(StationTable.on(line, prefecture))
  const { code: city = '', name = '', area = '' } = prefectureOf(prefecture) ?? {}
  return {
    area,
    address: `${name} ${station.name}駅`,
    location: coordinatesOf(station),
    place: { city, line, station: station.code, stationGroup: station.group },
  }
}
