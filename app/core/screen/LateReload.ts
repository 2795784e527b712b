import { useCallback, useState } from 'react'
import { log, net } from '#/core/ServiceHub'
import { Freshness } from './Freshness'
import { useSight } from './useSight'

const begun = () => {
  const freshness = new Freshness()
  freshness.begin()
  return freshness
}

/** Loads quietly what a page shows already. An answer from before a change that was made here meanwhile is stale. */
export const loadAgain = async <Loaded>(load: () => Promise<Loaded>, show: (loaded: Loaded) => unknown) => {
  const { changes } = net
  try {
    const loaded = await load()
    if (net.changes === changes) await show(loaded)
  } catch (failure) {
    log.error(failure)
  }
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
