// Window size and insets of the device.
jest.mock('react-native/Libraries/Utilities/NativeDeviceInfo', () => {
  const { width, height, scale } = require('./device').device
  const points = { width, height, scale, fontScale: 1 }
  const pixels = { ...points, width: width * scale, height: height * scale, densityDpi: 160 * scale }
  const Dimensions = { window: points, screen: points, windowPhysicalPixels: pixels, screenPhysicalPixels: pixels }
  return { __esModule: true, default: { getConstants: () => ({ Dimensions }) } }
})
jest.mock('react-native-safe-area-context', () => {
  const { width, height, top, bottom } = require('./device').device
  const initialWindowMetrics = { frame: { x: 0, y: 0, width, height }, insets: { top, bottom, left: 0, right: 0 } }
  return { ...require('react-native-safe-area-context/jest/mock').default, initialWindowMetrics }
})
