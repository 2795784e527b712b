import { PermissionsAndroid } from 'react-native'
import { apiLevel } from '#/platform/os'
import type { Permission, permissions as phone } from './permissions'

const { PERMISSIONS, RESULTS } = PermissionsAndroid

/** What each is called on this Android; before 13 notifications need no leave. */
const names = {
  photos: apiLevel >= 33 ? PERMISSIONS.READ_MEDIA_IMAGES : PERMISSIONS.READ_EXTERNAL_STORAGE,
  camera: PERMISSIONS.CAMERA,
  location: PERMISSIONS.ACCESS_COARSE_LOCATION,
  notifications: apiLevel >= 33 ? PERMISSIONS.POST_NOTIFICATIONS : undefined,
}

export const permissions: typeof phone = {
  async state(permission: Permission) {
    const name = names[permission]
    return !name || (await PermissionsAndroid.check(name)) ? 'granted' : 'denied'
  },
  async ask(permission: Permission) {
    const name = names[permission]
    const answer = name ? await PermissionsAndroid.request(name) : RESULTS.GRANTED
    return answer === RESULTS.NEVER_ASK_AGAIN ? 'blocked' : answer
  },
}
