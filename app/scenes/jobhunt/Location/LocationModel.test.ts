import { localTableData, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { LocationModel } from './LocationModel'

// Two stations of one line, and another whole line.
const YAMANOTE = '11302'
const CHUO = '11312'
const TOKYO = '1130201'
const UENO = '1130205'
const NAKANO = '1131207'

let sent: unknown[] = []
const note = (path: string) => {
  server.answer(path, (body: unknown) => void sent.push([path, body]))
}

beforeEach(async () => {
  sent = []
  appModel.user = { _id: 'me', phone: '8190', deviceId: 'device' }
  server.answers = {
    '/api/chanel/list': {
      items: [
        { _id: '1', line: YAMANOTE, station: TOKYO, city: '130001' },
        { _id: '2', line: YAMANOTE, station: UENO, city: '130001' },
        { _id: '3', line: CHUO, city: '130001' },
      ],
      totalItems: 3,
    },
  }
  note('/api/chanel/remove')
  note('/api/location/add')
})

const opened = async () => {
  const model = new LocationModel({})
  await model.open()
  return model
}
const answers = (answer: object) => jest.spyOn(nav, 'go').mockResolvedValue(answer as never)

test.each([
  {
    name: 'only the ticked station of the opened line',
    answer: { station: [UENO], line: [] },
    condition: { user: 'me', line: [], stations: [UENO] },
  },
  {
    name: 'the opened line, not a ticked one',
    answer: { station: [], line: [CHUO] },
    condition: { user: 'me', line: YAMANOTE, stations: [TOKYO, UENO] },
  },
])('LocationModel ends the subscription of $name', async ({ answer, condition }) => {
  const model = await opened()
  expect(model.chanelItems.map(({ lineKey, stationKey }) => [lineKey, stationKey])).toEqual([
    [YAMANOTE, [TOKYO, UENO]],
    [CHUO, []],
  ])
  answers({ type: 'delete', ...answer })
  const [yamanote] = model.chanelItems
  if (yamanote) await model.onRowPress(yamanote)
  const shown = { station: [TOKYO, UENO], line: [], currentLine: YAMANOTE, existLine: [YAMANOTE, CHUO] }
  expect(jest.mocked(nav.go).mock.lastCall?.[1]).toMatchObject({ data: shown })
  expect(sent).toEqual([['/api/chanel/remove', { condition }]])
})

test.each([
  { to: 'another line', from: YAMANOTE, line: ['11301'], station: [] },
  { to: 'other stations of the line', from: YAMANOTE, line: [], station: [UENO, '1130206'] },
  { to: 'the whole line', from: YAMANOTE, line: [YAMANOTE], station: [] },
  { to: 'the same line', from: CHUO, line: [CHUO], station: [] },
])('LocationModel: a subscription changed to $to is never lost if the connection breaks', async change => {
  const { from, line, station } = change
  const key = (record: { line: string; station?: string }) => record.station ?? record.line
  const start = [
    { _id: '1', line: YAMANOTE, station: TOKYO },
    { _id: '2', line: YAMANOTE, station: UENO },
    { _id: '3', line: CHUO },
  ]
  const before = start.filter(entry => entry.line === from)
  const others = start.filter(entry => entry.line !== from)
  const wanted = [...line, ...station]
  for (const requests of [0, 1, 2, 9]) {
    let records: { _id: string; line: string; station?: string }[] = start
    let left = requests
    const online = (work: (sent: never) => void) => (sent: never) =>
      left-- > 0 ? void work(sent) : new Error('no line')
    server.answers = {
      '/api/chanel/list': () => ({ items: records, totalItems: records.length }),
      '/api/location/add': online(({ data }: { data: { line: string[]; station: string[] } }) => {
        const stations = data.station.map(code => ({ _id: code, line: code.slice(0, 5), station: code }))
        records = [...records, ...data.line.map(code => ({ _id: code, line: code })), ...stations]
      }),
      '/api/chanel/remove': online(({ condition }: { condition: { line: string | string[]; stations: string[] } }) => {
        records = records.filter(entry => entry.line !== condition.line && !condition.stations.includes(key(entry)))
      }),
    }
    const model = await opened()
    answers({ type: 'edit', area: '130001', line, station })
    const entry = model.chanelItems.find(({ lineKey }) => lineKey === from)
    if (entry) await model.onRowPress(entry)
    const now = records.map(key)
    expect(now).toEqual(expect.arrayContaining(others.map(key)))
    expect([...before.map(key), ...wanted].some(code => now.includes(code))).toBe(true)
    if (requests === 9) expect(now.sort()).toEqual([...others.map(key), ...wanted].sort())
  }
})

test('LocationModel replaces a whole line by its stations, and restores it if they are refused', async () => {
  const whole = { area: '03', city: '130001', line: [CHUO], station: [], userId: 'me' }
  const stations = { ...whole, line: [], station: [NAKANO] }
  const narrow = async () => {
    const model = await opened()
    answers({ type: 'edit', area: '130001', line: [], station: [NAKANO] })
    const entry = model.chanelItems.find(({ lineKey }) => lineKey === CHUO)
    if (entry) await model.onRowPress(entry)
    return sent.splice(0)
  }
  const removed = ['/api/chanel/remove', { condition: { user: 'me', line: CHUO, stations: [] } }]
  expect(await narrow()).toEqual([removed, ['/api/location/add', { data: stations }]])
  server.answer('/api/location/add', (body: { data: object }) => {
    sent.push(body.data)
    return sent.length === 2 ? new Error('no line') : undefined
  })
  expect(await narrow()).toEqual([removed, stations, whole])
})

test('LocationModel allows no more than six lines', async () => {
  const items = ['11302', '11332', '11312', '11313', '28001', '28002'].map(line => ({ line }))
  server.answers['/api/chanel/list'] = { items, totalItems: 6 }
  const model = await opened()
  const go = jest.spyOn(nav, 'go').mockReset()
  await model.onAddLocationPress()
  expect(go).not.toHaveBeenCalled()
})

test('LocationModel can replace one of six lines although the server accepts no seventh', async () => {
  let lines = ['11302', '11332', '11312', '11313', '28001', '28002']
  server.answers = {
    '/api/chanel/list': () => ({ items: lines.map(line => ({ _id: line, line })), totalItems: lines.length }),
    '/api/location/add': ({ data }: { data: { line: string[] } }) => {
      if (lines.length + data.line.length > 6) return new Error('six are the most')
      lines = [...lines, ...data.line]
    },
    '/api/chanel/remove': ({ condition }: { condition: { line: string } }) => {
      lines = lines.filter(line => line !== condition.line)
    },
  }
  const model = await opened()
  answers({ type: 'edit', area: '130001', line: ['11301'], station: [] })
  const [, second] = model.chanelItems
  if (second) await model.onRowPress(second)
  expect(lines).toEqual(['11302', '11312', '11313', '28001', '28002', '11301'])
})

test('LocationModel removes nothing for a change that the server would refuse', async () => {
  const items = ['11302', '11332', '11312', '11313', '28001', '28002', '28003'].map(line => ({ _id: line, line }))
  server.answers['/api/chanel/list'] = { items, totalItems: 7 }
  const model = await opened()
  answers({ type: 'edit', area: '130001', line: ['11301'], station: [] })
  const [first] = model.chanelItems
  if (first) await model.onRowPress(first)
  expect(sent).toEqual([])
})

test('LocationModel stores the lines and stations of a guest on the device', async () => {
  appModel.user = { _id: 'me', deviceId: 'device' }
  net.clear()
  const model = await opened()
  answers({ area: '130001', line: [CHUO], station: [TOKYO] })
  await model.onAddLocationPress()
  await flushPromises()
  expect(await localTableData.list('chanel')).toMatchObject([
    { area: '03', city: '130001', line: CHUO, deviceId: 'device' },
    { line: YAMANOTE, station: TOKYO },
  ])
  expect(model.chanelItems).toHaveLength(2)
})
