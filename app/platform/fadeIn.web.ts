import { StyleSheet } from 'react-native'

export const { fadeIn } = StyleSheet.create({
  fadeIn: { animationKeyframes: { from: { opacity: 0 } }, animationDuration: '400ms' } as object,
})
