import * as Picker from 'expo-image-picker'
import * as Location from 'expo-location'

export type Permission = 'photos' | 'camera' | 'location' | 'notifications'
/** "blocked": refused, and the system will not ask again. */
export type PermissionState = 'granted' | 'denied' | 'blocked'

/** Loaded when it is asked for: it also starts what push notices need. */
const notices = () => import('expo-notifications')

const modules = {
  photos: { get: Picker.getMediaLibraryPermissionsAsync, request: Picker.requestMediaLibraryPermissionsAsync },
  camera: { get: Picker.getCameraPermissionsAsync, request: Picker.requestCameraPermissionsAsync },
  location: { get: Location.getForegroundPermissionsAsync, request: Location.requestForegroundPermissionsAsync },
  notifications: {
    get: async () => (await notices()).getPermissionsAsync(),
    request: async () => (await notices()).requestPermissionsAsync(),
  },
}

const inWords = ({ granted, canAskAgain }: { granted: boolean; canAskAgain: boolean }): PermissionState => {
  if (granted) return 'granted'
  return canAskAgain ? 'denied' : 'blocked'
}

export const permissions = {
  /** Only looks. */
  state: async (permission: Permission) => inWords(await modules[permission].get()),
  /** Lets the system ask the person, where that has not been settled. */
  ask: async (permission: Permission) => inWords(await modules[permission].request()),
}
