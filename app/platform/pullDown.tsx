import type { ReactElement } from 'react'
import { RefreshControl, type RefreshControlProps } from 'react-native'

export interface Pull {
  refreshing: boolean
  /** Without it the list cannot be pulled. */
  onRefresh?: () => void
  color: string
}

/** What a scrolling list takes as its `refreshControl`. */
export const pullDown = ({ refreshing, onRefresh, color }: Pull): ReactElement<RefreshControlProps> | undefined =>
  onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} tintColor={color} colors={[color]} />
