import { StyleSheet } from 'react-native'

/** Begins so faintly that a sign is not noticed if its wait ends right after it has come. */
export const { fadeIn } = StyleSheet.create({
  fadeIn: {
    animationKeyframes: { from: { opacity: 0 } },
    animationDuration: '400ms',
    animationTimingFunction: 'cubic-bezier(0.5, 0, 0.75, 0)',
  } as object,
})

export const fadeInSince = (ms: number): object => [fadeIn, { animationDelay: `${-ms}ms` }]
