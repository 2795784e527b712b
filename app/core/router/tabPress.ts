import type { TabKey } from './tabs'

/** A press on a tab. The handler decides if it opens. */
export interface TabPress {
  key: TabKey
  /** True if the tab has not been opened yet. */
  isNew?: boolean
  /** Opens the pressed tab. */
  open: () => void
}
