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
  // Since Android 14 users can also grant access to selected photos.
  return [PERMISSIONS.READ_MEDIA_IMAGES, ...(apiLevel > 33 ? [PERMISSIONS.READ_MEDIA_VISUAL_USER_SELECTED] : [])]
}

/** Names of the permissions on this Android version, full access first; notifications need none before 13. */
const names: { [Name in Permission]: SystemPermission[] } = {
  photos: photos(),
  camera: [PERMISSIONS.CAMERA],
  location: [PERMISSIONS.ACCESS_COARSE_LOCATION],
  notifications: apiLevel < 33 ? [] : [PERMISSIONS.POST_NOTIFICATIONS],
}

interface SystemModule extends TurboModule {
  shouldShowRequestPermissionRationale(permission: SystemPermission): Promise<boolean>
}
/** After the first refusal the system asks once more, then never again. */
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
    // Keeps a grant for selected photos: requesting again would ask for another selection.
    const held = await Promise.all(names[permission].map(name => PermissionsAndroid.check(name)))
    if (held.includes(true)) return 'granted'
    const isLastQuestion = await wasRefusedOnce(whole)
    const answers = await PermissionsAndroid.requestMultiple(names[permission])
    if (Object.values(answers).includes(RESULTS.GRANTED)) return 'granted'
    // Refused for good just now: the user has already been asked.
    return answers[whole] === RESULTS.NEVER_ASK_AGAIN && !isLastQuestion ? 'blocked' : 'denied'
  },
}
