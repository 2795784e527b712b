import { useEffect, useState } from 'react'
import { logDroppedPress } from '#/core/log/logDroppedPress'

/** In less time nobody sees what has come, and moves a finger to it. */
export const REACTION_MS = 300

/** Whether `shown` has been there long enough for a press to mean it; `first` was there from the start. */
export const usePressReady = <Shown>(shown: Shown, first?: Shown) => {
  const [known, setKnown] = useState(first)
  useEffect(() => {
    const timer = setTimeout(() => setKnown(shown), REACTION_MS)
    return () => clearTimeout(timer)
  }, [shown])
  return known === shown
}

/** For the view that takes the presses until then. */
export const logsEarlyPress = {
  onStartShouldSetResponder() {
    logDroppedPress('useSettled: this has only just come')
    return false
  },
}
