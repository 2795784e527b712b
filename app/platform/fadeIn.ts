import type { ViewStyle } from 'react-native'

/** Style of something that should appear gently. Only browsers animate it, at no cost to the app. */
export const fadeIn: ViewStyle = {}

/** The same for something that replaces what began to appear so many milliseconds ago. */
export const fadeInSince = (_ms: number): ViewStyle => fadeIn
