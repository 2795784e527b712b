import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'
import { logDroppedPress } from '#/core/log/logDroppedPress'
import { REACTION_MS } from '#/platform/lastPress'

/** True once `shown` has been visible long enough for a deliberate press; `first` is ready at once. */
export const usePressReady = <Shown>(shown: Shown, first?: Shown, delayMs = REACTION_MS) => {
  const [known, setKnown] = useState(first)
  useEffect(() => {
    const timer = setTimeout(() => setKnown(shown), delayMs)
    return () => clearTimeout(timer)
  }, [shown, delayMs])
  return known === shown
}

/** Props for a view that catches early presses, to log them. */
export const logsEarlyPress = {
  onStartShouldSetResponder() {
    logDroppedPress('usePressReady: the content has only just appeared')
    return false
  },
}

/** Style that blocks presses on the content of a view. Browsers ignore `box-only` unless it comes from a style sheet. */
export const { blocksPresses } = StyleSheet.create({ blocksPresses: { pointerEvents: 'box-only' } })
