import { useEffect, useState } from 'react'

/** The second tap of a double tap comes sooner, and was meant for what stood there before. */
const DOUBLE_TAP_MS = 300

/** Whether `shown` has been there long enough for a tap to mean it; `first` was there from the start. */
export const useSettled = <Shown>(shown: Shown, first?: Shown) => {
  const [known, setKnown] = useState(first)
  useEffect(() => {
    const timer = setTimeout(() => setKnown(shown), DOUBLE_TAP_MS)
    return () => clearTimeout(timer)
  }, [shown])
  return known === shown
}

/** The same as a style: what has not settled takes no press. */
export const useTaps = <Shown>(shown: Shown, first?: Shown) =>
  ({ pointerEvents: useSettled(shown, first) ? 'auto' : 'none' }) as const
