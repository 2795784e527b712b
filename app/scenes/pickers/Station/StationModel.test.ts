import { router } from '#/core/router/router'
import { nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { CityModel } from '../City/CityModel'
import { LineModel } from '../Line/LineModel'
import { StationModel } from './StationModel'

const ginza = '28001'
const marunouchi = '28002'
const initData = { line: marunouchi, city: '130001', area: '03', station: '' }
const station = '2800201'

const told: unknown[] = []
beforeEach(() => {
  jest.restoreAllMocks()
  told.length = 0
  jest.spyOn(toast, 'show').mockImplementation(text => void told.push(text))
  jest.spyOn(nav, 'cancel').mockImplementation(() => void told.push('closed'))
  for (const way of ['back', 'backTo', 'open', 'reset'] as const) {
    jest.spyOn(router, way).mockImplementation((...to: unknown[]) => void told.push([way, ...to]))
  }
})
const note =
  (name: string) =>
  (...given: string[]) =>
    void told.push([name, ...given])

test('LineModel filters railway lines only after a press on search, also for another prefecture', async () => {
  const model = new LineModel({})
  await model.open()
  const all = model.items.length
  model.onLinePress(ginza)
  model.onTextChange('メトロ')
  expect([model.items.length, model.code]).toEqual([all, ginza])
  model.onSearch()
  expect(model.items).toHaveLength(9)
  model.setCity('470007', '08')
  expect([model.items.length, model.code, model.cityName]).toEqual([0, '', '沖縄県'])
  void model.onNext()
  expect(told).toEqual(['选择线路'])
})

test('StationModel accepts only a station of the shown line, and saves it on confirmation', async () => {
  const data = { stationCode: '2800101', line: ginza }
  const model = new StationModel({ line: marunouchi, initData, publishModel: { data, setStation: note('set') } })
  await model.open()
  void model.onNextPress()
  expect(told).toEqual(['请选择一个站点'])
  model.onStationPress(station)
  expect(data.line).toBe(ginza)
  await model.onNextPress()
  expect(data.line).toBe(marunouchi)
  expect(told.slice(1)).toEqual([
    ['set', '03', '130001', marunouchi, station],
    ['back', 2],
  ])
})

test('StationModel adds, changes and removes a subscription of its opener', async () => {
  const locationModel = { saveChanel: note('save'), updateChanel: note('update'), removeChanel: note('remove') }
  const opener = { line: marunouchi, initData, mod: 'arbeit', arbeitModel: {}, locationModel } as const
  await new StationModel(opener).onLinePress()
  const changed = new StationModel({
    ...opener,
    updateType: 'updateStation',
    chanelStationCode: station,
    chanelItemsLength: 2,
  })
  await changed.load()
  await changed.onNextPress()
  changed.onClearPress()
  expect(changed.other).toBe('clear')
  const back = ['backTo', 'location']
  expect(told).toEqual([
    ['save', '03', '130001', marunouchi, ''],
    back,
    ['update', '03', '130001', marunouchi, station],
    back,
    ['remove', '', station],
    back,
  ])
})

test('StationModel sends the first station of a new user to the server, which returns their id', async () => {
  const sent: unknown[] = []
  appModel.user = { setting: {} }
  server.answers['/api/account/saveInitData'] = (body: unknown) => {
    sent.push(body)
    return 'me'
  }
  await new StationModel({ line: marunouchi, initData, mod: 'first' }).onLinePress()
  expect(sent).toEqual([{ userData: { setting: {} }, data: initData, type: 'init' }])
  expect([appModel.user._id, told]).toEqual(['me', [['reset', 'personGroup']]])
})

test('CityModel returns a prefecture or a municipality with its region', () => {
  const setCity = jest.fn()
  const opened = () => new CityModel({ lineModel: { area: '03', setCity }, activeCityName: '131211' })
  const model = opened()
  expect([model.getCityName, model.spliceCitys.map(({ name }) => name)]).toEqual(['東京都--足立区', ['東京都']])
  model.loadMore()
  expect(model.spliceCitys).toHaveLength(2)
  model.onCityPress('131211')
  const other = opened()
  other.onAreaPress()
  other.onCityPress('470007', '08')
  expect(setCity.mock.calls).toEqual([
    ['131211', '03'],
    ['470007', '08'],
  ])
})
