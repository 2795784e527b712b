import type { ReactElement } from 'react'
import { RefreshControl, type RefreshControlProps } from 'react-native'

export interface Pull {
  refreshing: boolean
  /** Number of restarts of the list from its top. */
  starts: number
  /** Without it pull to refresh is disabled. */
  onRefresh?: () => void
  color: string
}

/** `refreshControl` of a scrolling list. */
export const pullDown = ({ refreshing, onRefresh, color }: Pull): ReactElement<RefreshControlProps> | undefined =>
  onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} tintColor={color} colors={[color]} />
