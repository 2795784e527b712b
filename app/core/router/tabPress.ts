import type { TabKey } from './tabs'

/** A press on a tab switches nothing by itself: whoever handles it decides. */
export interface TabPress {
  key: TabKey
  /** It has not been opened yet. */
  isNew?: boolean
  /** Opens the pressed tab. */
  open: () => void
}
