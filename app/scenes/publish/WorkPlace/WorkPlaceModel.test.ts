import { nav, toast } from '#/core/ServiceHub'
import { server } from '#/testing/server'
import { WorkPlaceModel } from './WorkPlaceModel'

const told = jest.spyOn(toast, 'show').mockImplementation()
const answered = jest.fn()
jest.spyOn(nav, 'of').mockReturnValue({ isOpen: true, ok: answered, cancel: jest.fn() })
const onRefused = jest.fn()

beforeEach(() => jest.clearAllMocks())

const save = async (address: string, number: string) => {
  await new WorkPlaceModel({ address: { address, number }, onRefused }).onSavePress()
  return { told: told.mock.lastCall?.[0], refused: onRefused.mock.calls.length, answer: answered.mock.lastCall?.[0] }
}

test('WorkPlaceModel returns an address with its location, and refuses an unknown one', async () => {
  const location = { lat: 35.6, lng: 139.7 }
  server.answers['/api/position/address'] = ({ address }: { address?: string }) =>
    address === '東京都新宿区' ? { location, map: 'm' } : Object.assign(new Error('no'), { code: 400 })
  const place = { address: '東京都', number: '新宿区' }
  expect((await save('東京都', '新宿区')).answer).toEqual({ address: place, location, addressMap: 'm' })
  answered.mockClear()
  expect(await save('', '新宿区')).toEqual({ told: '请先输入第一行', refused: 0, answer: undefined })
  expect(await save('月', '海')).toEqual({ told: '请输入有效地址', refused: 1, answer: undefined })
  const refusals = [503, 401].map(code => Object.assign(new Error('no'), { code }))
  for (const failure of [new Error('no line'), ...refusals]) {
    server.answers['/api/position/address'] = failure
    expect((await save('東京都', '新宿区')).refused).toBe(1)
  }
  expect(told.mock.lastCall?.[0]).not.toBe('请输入有效地址')
})
