import { prefectureOf } from '../../app/data/places/PrefectureTable.ts'
import { StationTable } from '../../app/data/places/StationTable.ts'
import type { dice } from './random.ts'

/** Lines along which the sample people live and work, with the prefecture that counts. */
const lines: readonly [line: string, prefecture: string][] = [
  ['11302', '13'], // 山手線
  ['11302', '13'],
  ['11312', '13'], // 中央線
  ['11332', '14'], // 京浜東北線
  ['11321', '11'], // 埼京線
  ['11313', '12'], // 中央・総武線
  ['11623', '27'], // 大阪環状線
]

/** A place by the railway, in the forms in which records hold it. */
export const somewhere = ({ pick }: ReturnType<typeof dice>) => {
  const [line, prefecture] = pick(lines)
  const station = pick(StationTable.on(line, prefecture))
  const { code: city = '', name = '', area = '' } = prefectureOf(prefecture) ?? {}
  return {
    area,
    address: `${name} ${station.name}駅`,
    location: { lat: station.latitude, lng: station.longitude },
    place: { city, line, station: station.code, stationGroup: station.group },
  }
}
