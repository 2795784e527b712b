// biome-ignore lint/correctness/useReactNativePlatformComponents: this is the test of an Android file
import { PermissionsAndroid, TurboModuleRegistry } from 'react-native'
import { permissions } from './permissions.android'

jest.mock('./os', () => ({ os: 'android', apiLevel: 34 }))

const { READ_MEDIA_IMAGES: all, READ_MEDIA_VISUAL_USER_SELECTED: some } = PermissionsAndroid.PERMISSIONS
const { GRANTED, DENIED, NEVER_ASK_AGAIN } = PermissionsAndroid.RESULTS
const request = jest.spyOn(PermissionsAndroid, 'requestMultiple')

const phone = (held: string[], refusedOnce: boolean) => {
  request.mockClear()
  jest.spyOn(PermissionsAndroid, 'check').mockImplementation(async name => held.includes(name))
  const shouldShowRequestPermissionRationale = async () => refusedOnce
  jest.spyOn(TurboModuleRegistry, 'get').mockReturnValue({ shouldShowRequestPermissionRationale } as never)
}

test.each([
  ['granted for all photos', GRANTED, GRANTED, false, 'granted'],
  ['granted for some photos', DENIED, GRANTED, false, 'granted'],
  ['denied after a first refusal', DENIED, DENIED, false, 'denied'],
  ['denied after a second refusal just now', NEVER_ASK_AGAIN, NEVER_ASK_AGAIN, true, 'denied'],
  ['blocked if it was refused for good before', NEVER_ASK_AGAIN, NEVER_ASK_AGAIN, false, 'blocked'],
])('on Android, permissions.ask("photos") is %s', async (_, whole, part, refusedOnce, state) => {
  phone([], refusedOnce)
  request.mockResolvedValue({ [all]: whole, [some]: part } as never)
  expect(await permissions.ask('photos')).toBe(state)
})

test('on Android, access to some photos is enough: no further permission is requested', async () => {
  phone([some], false)
  expect([await permissions.state('photos'), await permissions.ask('photos')]).toEqual(['denied', 'granted'])
  expect(request).not.toHaveBeenCalled()
})

test.each([
  [12, 32, ['READ_EXTERNAL_STORAGE'], []],
  [13, 33, ['READ_MEDIA_IMAGES'], ['POST_NOTIFICATIONS']],
  [14, 34, ['READ_MEDIA_IMAGES', 'READ_MEDIA_VISUAL_USER_SELECTED'], ['POST_NOTIFICATIONS']],
])('permissions.ask() uses the permission names of Android %i', async (_, apiLevel, photos, notifications) => {
  await jest.isolateModulesAsync(async () => {
    const native = require('react-native')
    Object.defineProperties(native.Platform, { OS: { value: 'android' }, Version: { value: apiLevel } })
    jest.dontMock('./os')
    jest.spyOn(native.PermissionsAndroid, 'check').mockResolvedValue(false)
    const asked = jest.spyOn(native.PermissionsAndroid, 'requestMultiple').mockResolvedValue({})
    const wanted = { photos, notifications, camera: ['CAMERA'], location: ['ACCESS_COARSE_LOCATION'] }
    for (const [permission, names] of Object.entries(wanted)) {
      asked.mockClear()
      await require('./permissions.android').permissions.ask(permission)
      expect(asked.mock.calls.flat(2)).toEqual(names.map(name => `android.permission.${name}`))
    }
  })
})
