import { isEqual } from 'es-toolkit/predicate/isEqual'
import { coordinates, railways } from '../railways'
import { AreaTable } from './AreaTable'
import { MunicipalityTable, PrefectureTable, prefectureOf, prefecturesIn } from './PrefectureTable'

const names = (entries: readonly { name: string }[]) => entries.map(({ name }) => name)

test('PrefectureTable and MunicipalityTable contain all prefectures and municipalities', () => {
  expect(PrefectureTable.all).toHaveLength(47)
  expect(MunicipalityTable.all).toHaveLength(1741)
  const tokyo = PrefectureTable.get('130001')
  expect(tokyo).toMatchObject({ name: '東京都', kana: 'ﾄｳｷｮｳﾄ', area: '03' })
  expect(tokyo?.city).toHaveLength(62)
  expect(tokyo?.city[0]?.name).toBe('青ヶ島村')
  expect(prefectureOf('011002')?.code).toBe('010006')
})

test('prefecturesIn() returns the prefectures of a region in the order of the table', () => {
  expect(names(AreaTable.all)).toEqual(['北海道', '東北', '関東', '甲信越北陸', '東海', '関西', '中国', '四国', '九州'])
  expect(names(prefecturesIn('09'))).toEqual(['新潟県', '山梨県', '長野県', '富山県', '石川県', '福井県'])
  expect(prefecturesIn('10')).toEqual([])
  expect(AreaTable.all.flatMap(({ code }) => prefecturesIn(code))).toHaveLength(47)
})

describe('railways', () => {
  test('linesIn() returns the railway lines of a prefecture', async () => {
    const { RailwayLineTable, linesIn } = await railways()
    expect(RailwayLineTable.all).toHaveLength(617)
    expect(names(linesIn('130001').slice(0, 3))).toEqual(['JR山手線', 'JR京浜東北線', 'JR中央本線(東京～塩尻)'])
    expect(linesIn('13')).toHaveLength(80)
    expect(RailwayLineTable.get('1002')).toMatchObject({ name: '東海道新幹線', company: 'JR', place: [] })
  })

  test('StationTable.get() finds a station by its code', async () => {
    const { StationTable } = await railways()
    expect(StationTable.get('1110101')).toEqual({
      code: '1110101',
      line: '11101',
      place: '01',
      name: '函館',
      group: '1110101',
    })
    expect([StationTable.get('1110506')?.place, StationTable.get('1120231')?.place]).toEqual(['01', '05'])
    for (const none of ['', undefined, '11101', '1110100', '1110139', '9999901', '11101xx']) {
      expect(StationTable.get(none)).toBeUndefined()
    }
  })

  test('every station has coordinates, the same on all its railway lines', async () => {
    const [{ StationTable }, { coordinatesOf }] = await Promise.all([railways(), coordinates()])
    const own = StationTable.get('1110138')
    expect(StationTable.get('1110201')).toEqual({ ...own, code: '1110201', line: '11102' })
    expect(own && coordinatesOf(own)).toEqual({ lat: '42.512477', lng: '140.37507' })
    const differs = StationTable.all.filter(station => {
      const group = StationTable.get(station.group)
      return !Number(coordinatesOf(station).lat) || !group || !isEqual(coordinatesOf(station), coordinatesOf(group))
    })
    expect(differs).toEqual([])
  })

  test('StationTable.on() returns the stations of a line, all or in one prefecture', async () => {
    const { StationTable } = await railways()
    const stations = StationTable.on('11101')
    expect([stations.length, stations.at(-1)?.name]).toEqual([38, '長万部'])
    expect(names(StationTable.on('11301', '140006')).slice(0, 2)).toEqual(['川崎', '横浜'])
    expect(StationTable.on('1002')).toEqual([])
    expect(StationTable.all).toHaveLength(10_912)
    expect(names(StationTable.named('函館', '11101'))).toEqual(['函館', '新函館北斗'])
    expect(StationTable.named('41.77', '11101')).toEqual([])
  })
})
