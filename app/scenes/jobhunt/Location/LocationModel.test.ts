import { localTableData, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { settled } from '#/testing/settled'
import { LocationModel } from './LocationModel'

// Two stations of one line, another line as a whole.
const [YAMANOTE, CHUO] = ['11302', '11312']
const [TOKYO, UENO] = ['1130201', '1130205']

let sent: unknown[] = []
const note = (path: string) => {
  server.answers[path] = (body: unknown) => void sent.push([path, body])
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
    name: 'only the ticked station of the opened line goes',
    answer: { station: [UENO], line: [] },
    condition: { user: 'me', line: [], stations: [UENO] },
  },
  {
    name: 'what is ticked on another line stays, and the opened one goes',
    answer: { station: [], line: [CHUO] },
    condition: { user: 'me', line: YAMANOTE, stations: [TOKYO, UENO] },
  },
])('$name', async ({ answer, condition }) => {
  const model = await opened()
  expect(model.chanelItems.map(({ lineKey, stationKey }) => [lineKey, stationKey])).toEqual([
    [YAMANOTE, [TOKYO, UENO]],
    [CHUO, []],
  ])
  answers({ type: 'delete', ...answer })
  const [yamanote] = model.chanelItems
  if (yamanote) await model.onRowPress(yamanote)
  expect(sent).toEqual([['/api/chanel/remove', { condition }]])
})

test('a subscription whose change breaks off in between is there again', async () => {
  const model = await opened()
  let tries = 0
  server.answers['/api/location/add'] = ({ data }: { data: { line: string[]; station: string[] } }) => {
    tries++
    if (tries === 1) return new Error('no line')
    sent.push([data.line, data.station])
  }
  answers({ type: 'edit', area: '130001', line: ['11301'], station: [] })
  const [yamanote] = model.chanelItems
  if (yamanote) await model.onRowPress(yamanote)
  expect(sent.at(-1)).toEqual([[], [TOKYO, UENO]])
})

test("a guest's choice stays on the device, a station with its line", async () => {
  appModel.user = { _id: 'me', deviceId: 'device' }
  net.clear()
  const model = await opened()
  answers({ area: '130001', line: [CHUO], station: [TOKYO] })
  await model.onAddLocationPress()
  await settled()
  expect(await localTableData.list('chanel')).toMatchObject([
    { area: '03', city: '130001', line: CHUO, deviceId: 'device' },
    { line: YAMANOTE, station: TOKYO },
  ])
  expect(model.chanelItems).toHaveLength(2)
})
