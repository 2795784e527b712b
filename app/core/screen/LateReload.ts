import { useCallback, useState } from 'react'
import { Freshness } from './Freshness'
import { useSight } from './useSight'

const begun = () => {
  const freshness = new Freshness()
  freshness.begin()
  return freshness
}

/** In a page that is no list: loads it anew when it is seen again after a long time, as after work at a computer. */
export const LateReload = ({ load }: { load: () => unknown }) => {
  const [freshness] = useState(begun)
  const see = useCallback(
    (isSeen: boolean) => {
      if (!isSeen || !freshness.isLongAgo) return
      freshness.begin()
      load()
    },
    [freshness, load],
  )
  useSight(see)
  return null
}
