import { Platform } from 'react-native'

export type Os = 'android' | 'ios'

export const os: Os = Platform.OS === 'android' ? 'android' : 'ios'
/** The Android API level; 0 on iOS. */
export const apiLevel = Platform.OS === 'android' ? Number(Platform.Version) : 0
