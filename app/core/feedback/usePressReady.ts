import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'
import { logDroppedPress } from '#/core/log/logDroppedPress'

/** Human reaction time: a faster press was aimed at what was there before. */
export const REACTION_MS = 300

/** True once `shown` has been visible long enough for a deliberate press; `first` is ready at once. */
export const usePressReady = <Shown>(shown: Shown, first?: Shown) => {
  const [known, setKnown] = useState(first)
  useEffect(() => {
    const timer = setTimeout(() => setKnown(shown), REACTION_MS)
    return () => clearTimeout(timer)
  }, [shown])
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
