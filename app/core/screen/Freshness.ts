import { net } from '#/core/ServiceHub'
import { isLongAgo } from '#/core/utils/isLongAgo'

/** Coalesces reloads that are requested within this time. */
const AT_ONCE_MS = 100

/** Decides if a list is stale: its rows are old, or the user has changed something on the server since. */
export class Freshness {
  private asked?: { changes: number; at: number }

  /** Called when the rows are requested. */
  begin() {
    this.asked = { changes: net.changes, at: Date.now() }
  }

  /** Marks the rows as stale. */
  end() {
    this.asked = undefined
  }

  get isLongAgo() {
    return !this.asked || isLongAgo(this.asked.at)
  }

  get hasChanged() {
    return this.asked?.changes !== net.changes
  }

  get isJustAsked() {
    return !this.hasChanged && Math.abs(Date.now() - (this.asked?.at ?? 0)) < AT_ONCE_MS
  }
}
