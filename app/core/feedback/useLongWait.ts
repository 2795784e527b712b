import { useEffect, useState } from 'react'

/** Most waits are shorter: a sign of them would only flash. */
export const LONG_WAIT_MS = 500

interface Wait {
  isWaiting?: boolean
  /** Milliseconds that the user had waited before this component was mounted. */
  waited?: number
}

/** True once a wait is long enough to be shown. */
export const useLongWait = ({ isWaiting = true, waited = 0 }: Wait = {}) => {
  const [rest] = useState(Math.max(0, LONG_WAIT_MS - waited))
  const [isLong, setLong] = useState(rest === 0)
  useEffect(() => {
    if (!isWaiting) return setLong(false)
    const timer = setTimeout(setLong, rest, true)
    return () => clearTimeout(timer)
  }, [isWaiting, rest])
  return isLong
}
