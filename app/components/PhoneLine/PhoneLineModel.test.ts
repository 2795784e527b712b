import { router } from '#/core/router/router'
import { helper, nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { PhoneLineModel } from './PhoneLineModel'

jest.mock('#/core/ServiceHub', () => ({
  CONST: jest.requireActual('#/core/CONST').CONST,
  helper: { getRegion: jest.fn() },
  i: (text: string) => text,
  nav: { go: jest.fn() },
  toast: { show: jest.fn() },
}))
jest.mock('#/core/router/router', () => ({ router: { currentScene: jest.fn(() => 'signIn') } }))
jest.mock('#/core/store/AppModel', () => ({ appModel: { initPosition: jest.fn() } }))

beforeEach(() => jest.useFakeTimers())

test.each([
  ['090-1234-5678', '81 09012345678'],
  ['０９０ １２３４ ５６７８', '81 09012345678'],
  ['+81 90 1234 5678', '81 9012345678'],
  ['+86 138 0013 8000', '86 13800138000'],
  ['00852 9123 4567', '852 91234567'],
  ['819012345678', '81 9012345678'],
  ['123456789012', '81 12345678901'],
])('PhoneLineModel reads %s as %s', (typed, number) => {
  const model = new PhoneLineModel()
  model.onPhoneChange(typed)
  expect(`${model.region} ${model.phone}`).toBe(number)
  expect(model.number).toBe(number.replace(' ', ''))
})

test.each(['+1 415 555 0100', '0044 20 7946 0958'])(
  'PhoneLineModel refuses %s, a number from an unsupported country, with a message',
  pasted => {
    const model = new PhoneLineModel()
    model.onPhoneChange('13800138000')
    model.onPhoneChange(pasted)
    expect(model.number).toBe('8113800138000')
    expect(toast.show).toHaveBeenLastCalledWith('暂不支持该国家或地区的手机号码')
  },
)

test('PhoneLineModel proposes the region of the location until the user has chosen one', async () => {
  const model = new PhoneLineModel()
  jest.mocked(helper.getRegion).mockResolvedValue('86')
  jest.mocked(nav.go).mockResolvedValueOnce({ region: '852' })
  await model.onRegionPress()
  expect(nav.go).toHaveBeenCalledWith('region', { localCode: '86' })
  await model.onRegionPress()
  await model.locate()
  expect(nav.go).toHaveBeenLastCalledWith('region', { localCode: '852' })
  expect(model.region).toBe('852')
})

test.each([
  ['a slow server', jest.mocked(helper.getRegion)],
  ['an unanswered location prompt', jest.mocked(appModel.initPosition)],
])('PhoneLineModel opens the list of regions despite %s, but not after the user has left', async (_, slow) => {
  jest.mocked(nav.go).mockClear()
  slow.mockReturnValue(new Promise<never>(() => {}))
  const press = async () => {
    void new PhoneLineModel().onRegionPress()
    await jest.advanceTimersByTimeAsync(1000)
  }
  await press()
  expect(nav.go).toHaveBeenCalledTimes(1)
  jest.mocked(router.currentScene).mockReturnValueOnce('signIn').mockReturnValueOnce('homePage')
  await press()
  expect(nav.go).toHaveBeenCalledTimes(1)
})
