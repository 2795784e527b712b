import { useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { logsEarlyPress, usePressReady } from '#/core/feedback/usePressReady'
import { navigation, router } from '#/core/router/router'

const subscribe = (listener: () => void) => navigation.addListener('state', listener)
const shownScreen = () => router.routes().at(-1)?.key

/**
 * Blocks presses for 300 ms after a screen has appeared: they were aimed at the one before. Not after a modal has
 * closed, behind which the screen was already visible.
 */
export const NewScreenShield = () => {
  const screen = useSyncExternalStore(subscribe, shownScreen)
  return usePressReady(screen, screen) ? null : <View {...logsEarlyPress} style={styles.over} />
}

/** Prevents a double click from selecting the text around. */
const styles = StyleSheet.create({ over: { ...StyleSheet.absoluteFill, userSelect: 'none' } })
