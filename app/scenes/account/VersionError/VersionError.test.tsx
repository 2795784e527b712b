import { fireEvent, render, screen } from '@testing-library/react-native'
import { appModel } from '#/core/store/AppModel'
import { phone } from '#/platform/phone'
import { VersionError } from './VersionError'

jest.mock('#/platform/os', () => ({ os: 'ios' }))
jest.mock('#/platform/device', () => ({ device: { isEmulator: false } }))

const system: { os: string } = jest.requireMock('#/platform/os')
const { device }: { device: { isEmulator: boolean } } = jest.requireMock('#/platform/device')
const openUrl = jest.spyOn(phone, 'openUrl')

beforeEach(() => {
  openUrl.mockReset().mockResolvedValue(undefined)
  system.os = 'ios'
  appModel.user = { setting: {}, versionTitle: 'New', versionContent: 'Please', versionButtonText: 'Go' }
})

const press = async (text: string) => {
  await render(<VersionError />)
  await fireEvent.press(screen.getByText(text))
  return openUrl.mock.calls.map(([address]) => address)
}

test('VersionError opens the App Store on an iPhone', async () => {
  expect(await press('Go')).toEqual([expect.stringMatching(/^https:\/\/apps\.apple\.com\/app\/id\d+$/)])
  expect(screen.getByText('Please')).toBeTruthy()
})

test('VersionError opens the download page on an Android phone without an app store', async () => {
  system.os = 'android'
  openUrl.mockRejectedValueOnce(new Error('No app can open it'))
  expect(await press('华为应用市场')).toEqual([
    'appmarket://details?id=jp.kivo.app',
    expect.stringMatching(/\/h5\/#\/wechatDownLoad$/),
  ])
})

test('VersionError opens nothing on an emulator', async () => {
  device.isEmulator = true
  expect(await press('Go')).toEqual([])
})
