import * as Application from 'expo-application'
import * as Device from 'expo-device'
import { os } from '#/platform/os'

export const device = {
  /** Device id; constant until the app is uninstalled. */
  async uniqueId() {
    const id = os === 'android' ? Application.getAndroidId() : await Application.getIosIdForVendorAsync()
    // iPhones have none before the first unlock. Never continue without one, as an empty id could match another device.
    if (!id) throw new Error('The device has no id yet')
    return id
  },
  version: Application.nativeApplicationVersion ?? '',
  manufacturer: Device.manufacturer ?? '',
  isEmulator: !Device.isDevice,
}
