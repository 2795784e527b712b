import * as Application from 'expo-application'
import * as Device from 'expo-device'
import { os } from '#/platform/os'

export const device = {
  /** The device's id; it stays the same as long as the app is installed. */
  async uniqueId() {
    const id = os === 'android' ? Application.getAndroidId() : await Application.getIosIdForVendorAsync()
    // An iPhone has none before it has been unlocked for the first time. No id must not pass for somebody's.
    if (!id) throw new Error('The device has no id yet')
    return id
  },
  version: Application.nativeApplicationVersion ?? '',
  manufacturer: Device.manufacturer ?? '',
  isEmulator: !Device.isDevice,
}
