/** Smallest supported phones: window, system bars and keyboard in points. */
const devices = {
  ios: { width: 375, height: 812, top: 50, bottom: 34, keyboard: 336, scale: 3 },
  android: { width: 360, height: 640, top: 24, bottom: 48, keyboard: 270, scale: 3 },
}

export const device = devices[process.env.EXPO_OS === 'android' ? 'android' : 'ios']
