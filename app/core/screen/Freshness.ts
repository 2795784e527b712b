import { net } from '#/core/ServiceHub'
import { isLongAgo } from '#/core/utils/isLongAgo'

/** Calls that ask for the same news within that time are coalesced. */
const AT_ONCE_MS = 100

/** Why a list reloads: its rows were asked for long ago, or the person has changed something on the server since. */
export class Freshness {
  private asked?: { changes: number; at: number }

  /** The rows are being asked for now. */
  begin() {
    this.asked = { changes: net.changes, at: Date.now() }
  }

  /** They count as old from now on. */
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
