import AsyncStorage from '@react-native-async-storage/async-storage'
import { CONST, error, helper, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { findPosition } from '#/platform/location'
import { type PermissionState, permissions } from '#/platform/permissions'
import { phone } from '#/platform/phone'
import { type ChosenPhoto, picker } from '#/platform/picker'
import { flushPromises } from '#/testing/flushPromises'

jest.mock('#/platform/os', () => ({ os: 'ios', apiLevel: 34 }))
jest.mock('#/platform/permissions', () => ({ permissions: { state: jest.fn(), ask: jest.fn() } }))
jest.mock('#/platform/picker', () => ({ picker: { choose: jest.fn(), photograph: jest.fn() } }))
jest.mock('#/platform/location', () => ({ findPosition: jest.fn() }))
const system: { os: string } = jest.requireMock('#/platform/os')

/** A fake permission: its state, and the user's answer to the system's dialog. */
const permission = (state: PermissionState, answer: PermissionState = state) => {
  jest.mocked(permissions.state).mockResolvedValue(state)
  jest.mocked(permissions.ask).mockResolvedValue(answer)
}
const photo = (path: string) => async () => ({ path, mime: 'image/jpeg' })
const photos = [photo('a'), photo('b')]
/** Paths of the scaled copies. */
const paths = async (chosen: ChosenPhoto[] | ChosenPhoto | false) =>
  Promise.all([chosen || []].flat().map(async read => (await read()).path))

let button = 1
const asked = jest.spyOn(toast, 'confirm').mockImplementation((_title, _message, _buttons, answer) => answer?.(button))
const settings = jest.spyOn(phone, 'openSettings').mockResolvedValue()
const performed = jest.spyOn(error, 'perform').mockResolvedValue()

beforeEach(async () => {
  jest.clearAllMocks()
  await AsyncStorage.clear()
  button = 1
  jest.mocked(picker.choose).mockImplementation(async ({ limit = 1 }) => photos.slice(0, limit))
  Object.assign(appModel, { latitude: '', longitude: '', ApplocationKey: '' })
})

describe('pictures', () => {
  test('on iOS, picPermissions() asks no question, and returns one photo or a list', async () => {
    system.os = 'ios'
    permission('denied', 'granted')
    expect(await paths(await helper.picPermissions())).toEqual(['a'])
    expect(await paths(await helper.picPermissions(true))).toEqual(['a', 'b'])
    expect(await paths(await helper.picPermissions(1))).toEqual(['a'])
    expect(await paths(await helper.avatarPermissions())).toEqual(['a'])
    expect(asked).not.toHaveBeenCalled()
  })

  test('picPermissions() scales photos one by one, and an unreadable one fails alone', async () => {
    system.os = 'ios'
    permission('granted')
    let open = 0
    const reads = ['a', 'broken', 'c'].map(path => async () => {
      expect(++open).toBe(1)
      await flushPromises()
      open--
      if (path === 'broken') throw new Error('no picture')
      return { path, mime: 'image/jpeg' }
    })
    jest.mocked(picker.choose).mockResolvedValue(reads)
    const chosen = (await helper.picPermissions(true)) || []
    const read = await Promise.allSettled(chosen.map(photo => photo()))
    expect(read.map(result => (result.status === 'fulfilled' ? result.value.path : result.reason.message))).toEqual([
      'a',
      '无法读取这张图片，请换一张，或保存为JPG后再试',
      'c',
    ])
  })

  test('on Android, avatarPermissions() explains the request first, unless access was granted', async () => {
    system.os = 'android'
    permission('granted')
    expect(await paths(await helper.avatarPermissions())).toEqual(['a'])
    expect(asked).not.toHaveBeenCalled()

    permission('denied', 'granted')
    expect(await paths(await helper.avatarPermissions())).toEqual(['a'])
    expect(asked.mock.calls[0]?.[1]).toBe('用于上传个人头像、个人简历等信息')

    button = 0
    expect(await helper.picPermissions(true)).toBe(false)
    expect(permissions.ask).toHaveBeenCalledTimes(2)
  })

  test.each([
    ['photos', () => helper.picPermissions(), 'E_PERMISSION_MISSING'],
    ['camera', () => helper.cameraPermissions(), 'E_PICKER_NO_CAMERA_PERMISSION'],
  ])('on Android, refused access to %s rejects with its code, and opens the settings if blocked', async (...given) => {
    const [, open, code] = given
    system.os = 'android'
    permission('denied')
    await expect(open()).rejects.toMatchObject({ code })
    expect(settings).not.toHaveBeenCalled()
    permission('denied', 'blocked')
    await expect(open()).rejects.toMatchObject({ code })
    expect(settings).toHaveBeenCalledTimes(1)
  })

  test('picPermissions() rejects with E_PICKER_CANCELLED if the picker is closed', async () => {
    permission('granted')
    jest.mocked(picker.choose).mockResolvedValue([])
    await expect(helper.picPermissions()).rejects.toMatchObject({ code: 'E_PICKER_CANCELLED' })
  })
})

describe('location', () => {
  const fix = { latitude: 35.6, longitude: 139.7 }
  const look = async () => {
    await helper.showLocation()
    await flushPromises(10)
    return { latitude: appModel.latitude, key: appModel.ApplocationKey }
  }

  test('on Android, showLocation() explains the request until access was granted', async () => {
    system.os = 'android'
    permission('denied', 'granted')
    jest.mocked(findPosition).mockResolvedValue(fix)
    button = 0
    expect(await look()).toMatchObject({ latitude: '', key: false })
    expect(await AsyncStorage.getItem(CONST.KEY_LOCATION)).toBeNull()

    appModel.ApplocationKey = ''
    button = 1
    expect(await look()).toMatchObject({ latitude: 35.6, key: 'granted' })
    expect(await AsyncStorage.getItem(CONST.KEY_LOCATION)).toBe('true')

    appModel.ApplocationKey = ''
    await look()
    expect(asked).toHaveBeenCalledTimes(2)
    expect(permissions.ask).toHaveBeenCalledTimes(1)
  })

  test('showLocation() reports a failure and clears the former location', async () => {
    system.os = 'ios'
    permission('granted')
    appModel.latitude = 1
    jest.mocked(findPosition).mockResolvedValue(undefined)
    expect(await look()).toMatchObject({ latitude: '' })
    expect(performed).toHaveBeenCalledTimes(1)
    expect(await appModel.initPosition()).toBe(true)
  })
})
