import { Dimensions } from 'react-native'
import { os } from '#/platform/os'

const isOneOf = (...sizes: string[]) => {
  const { width, height } = Dimensions.get('window')
  return os === 'ios' && sizes.includes(`${width}x${height}`)
}

export const Tool = {
  isIPhoneX: () => os === 'ios' && Dimensions.get('window').height >= 812,
  isSmallPhone: () => Dimensions.get('window').height <= 700,
  isIPhone12Up: () => isOneOf('390x844', '428x926'),
  isPhone14pro: () => isOneOf('393x852', '430x932', '402x874', '440x956'),
}
