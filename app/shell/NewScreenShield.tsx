import { useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { logsEarlyPress, usePressReady } from '#/core/feedback/usePressReady'
import { navigation, router } from '#/core/router/router'

const onChange = (tell: () => void) => navigation.addListener('state', tell)
const shownScreen = () => router.routes().at(-1)?.key

/**
 * Lies for a moment over a screen that has only just come to light: the finger was on its way to something else. Below a
 * sheet or a question the screen was seen all the time: whoever has answered goes on at once.
 */
export const NewScreenShield = () => {
  const screen = useSyncExternalStore(onChange, shownScreen)
  return usePressReady(screen, screen) ? null : <View {...logsEarlyPress} style={styles.over} />
}

/** With a mouse, the second of two clicks would mark all words that lie around. */
const styles = StyleSheet.create({ over: { ...StyleSheet.absoluteFill, userSelect: 'none' } })
