import { appModel } from '#/core/store/AppModel'
import { phone } from '#/platform/phone'
import { sayYes } from '#/testing/questions'
import { CONST, net, toast } from './ServiceHub'
import { recordDurationOfUsed, updateApp } from './tool'

jest.mock('#/platform/os', () => ({ os: 'ios', apiLevel: 34 }))
jest.mock('#/platform/device', () => ({ device: { manufacturer: '', isEmulator: false } }))
const system: { os: string } = jest.requireMock('#/platform/os')
const { device }: { device: { manufacturer: string; isEmulator: boolean } } = jest.requireMock('#/platform/device')

const clock = jest.spyOn(Date, 'now')
const start = 1_000_000_000
beforeEach(() => clock.mockReturnValue(start))

describe('usage time', () => {
  const post = jest.spyOn(net, 'post').mockImplementation(async () => ({}) as never)
  const sent = () => post.mock.calls.map(([, body]) => body)
  const signIn = (id: string, identity: 'jobhunt' | 'recruit' = 'jobhunt') => {
    net.cookie = 'session'
    appModel.user = { _id: id, setting: { identity } }
  }
  const use = (milliseconds: number) => {
    recordDurationOfUsed.startRecord()
    clock.mockReturnValue(Date.now() + milliseconds)
    recordDurationOfUsed.endRecord(true)
  }
  beforeEach(() => post.mockClear())

  test.each([
    [2900, 0],
    [3000, 1],
    [62_000, 1],
    [63_000, 2],
  ])('using the app for %d ms counts as %d minutes', (milliseconds, useDuration) => {
    signIn('mei')
    use(milliseconds)
    expect(sent()).toEqual([{ userId: 'mei', useDuration }])
  })

  test('is not counted for recruiters, nor for the user who signs in next', () => {
    signIn('boss', 'recruit')
    use(600_000)
    signIn('mei')
    recordDurationOfUsed.startRecord()
    clock.mockReturnValue(start + 900_000)
    net.cookie = undefined
    recordDurationOfUsed.endRecord(true)
    signIn('lin')
    use(60_000)
    expect(sent()).toEqual([{ userId: 'lin', useDuration: 1 }])
  })
})

describe('updateApp()', () => {
  const shown = jest.spyOn(toast, 'show').mockImplementation(() => {})
  const asked = sayYes()
  const opened = jest.spyOn(phone, 'openUrl').mockResolvedValue()
  beforeEach(() => {
    jest.clearAllMocks()
    device.isEmulator = false
  })

  test.each([
    ['ios', '', `https://apps.apple.com/app/${CONST.APPSTORE.IOS_ID}`],
    ['android', 'HUAWEI', `appmarket://details?id=${CONST.APPSTORE.ANDROID_ID}`],
    ['android', 'Sony', expect.stringMatching(/\/h5\/#\/wechatDownLoad$/)],
  ])('on %s by "%s" opens the right store', async (os, manufacturer, address) => {
    system.os = os
    device.manufacturer = manufacturer
    await updateApp()
    expect(opened).toHaveBeenCalledWith(address)
  })

  test('opens no store for the newest version and on an emulator', async () => {
    await updateApp({ version: '1.0.0', removeVersion: '1.0.0' })
    device.isEmulator = true
    await updateApp({ version: '1.0.0', removeVersion: '1.1.0' })
    expect(asked).not.toHaveBeenCalled()
    expect(shown.mock.calls).toEqual([['已经是最新版本']])
  })
})
