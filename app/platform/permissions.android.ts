import {
  PermissionsAndroid,
  type Permission as SystemPermission,
  type TurboModule,
  TurboModuleRegistry,
} from 'react-native'
import { apiLevel } from '#/platform/os'
import type { Permission, permissions as phone } from './permissions'

const { PERMISSIONS, RESULTS } = PermissionsAndroid

const photos = () => {
  if (apiLevel < 33) return [PERMISSIONS.READ_EXTERNAL_STORAGE]
  // From 14 on a person may also hand over only some photos.
  return [PERMISSIONS.READ_MEDIA_IMAGES, ...(apiLevel > 33 ? [PERMISSIONS.READ_MEDIA_VISUAL_USER_SELECTED] : [])]
}

/** What each is called on this Android, the whole permission first; before 13 notifications need none. */
const names: { [Name in Permission]: SystemPermission[] } = {
  photos: photos(),
  camera: [PERMISSIONS.CAMERA],
  location: [PERMISSIONS.ACCESS_COARSE_LOCATION],
  notifications: apiLevel < 33 ? [] : [PERMISSIONS.POST_NOTIFICATIONS],
}

interface SystemModule extends TurboModule {
  shouldShowRequestPermissionRationale(permission: SystemPermission): Promise<boolean>
}
/** After one refusal the system asks once more; after the next one it never does. */
const wasRefusedOnce = (permission: SystemPermission) =>
  TurboModuleRegistry.get<SystemModule>('PermissionsAndroid')?.shouldShowRequestPermissionRationale(permission)

export const permissions: typeof phone = {
  async state(permission) {
    const [whole] = names[permission]
    return !whole || (await PermissionsAndroid.check(whole)) ? 'granted' : 'denied'
  },
  async ask(permission) {
    const [whole] = names[permission]
    if (!whole) return 'granted'
    // Who has handed over some photos would have to choose them anew each time.
    const held = await Promise.all(names[permission].map(name => PermissionsAndroid.check(name)))
    if (held.includes(true)) return 'granted'
    const isLastQuestion = await wasRefusedOnce(whole)
    const answers = await PermissionsAndroid.requestMultiple(names[permission])
    if (Object.values(answers).includes(RESULTS.GRANTED)) return 'granted'
    // Who has just refused for good was asked, and has answered.
    return answers[whole] === RESULTS.NEVER_ASK_AGAIN && !isLastQuestion ? 'blocked' : 'denied'
  },
}
