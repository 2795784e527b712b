import { useCallback, useState } from 'react'
import { log, net } from '#/core/ServiceHub'
import { useVisibilityChange } from './useVisibilityChange'

/** Nobody writes anything at a computer in less. */
const A_WHILE_MS = 60_000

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

interface Props {
  load: () => unknown
  /** Something is missing that may have come at any moment: it is looked for each time. */
  isDue?: boolean
}

/** In a page that is no list: loads it anew when it is seen again after a while, as after work at a computer. */
export const ReloadWhenStale = ({ load, isDue = false }: Props) => {
  const [loaded] = useState(() => ({ at: Date.now() }))
  const see = useCallback(
    (isSeen: boolean) => {
      // A phone's clock may have been set either way.
      const isLate = Math.abs(Date.now() - loaded.at) >= A_WHILE_MS
      if (!isSeen || !(isDue || isLate)) return
      loaded.at = Date.now()
      load()
    },
    [loaded, load, isDue],
  )
  useVisibilityChange(see)
  return null
}
