import { REACTION_MS } from '#/platform/lastPress'

/** Tracks rows that have just moved: presses on them were aimed at the former ones. */
export class MovedRows {
  private rows: readonly unknown[] = []
  private keys: readonly string[] = []
  private removals = 0
  /** Former row at each index. */
  private former: readonly (string | undefined)[] = []
  private movedAt = Number.NEGATIVE_INFINITY
  /** Number of times that a row has overtaken others while it was the first visible one. */
  private readonly ascents = new Map<string, number>()

  /**
   * Key of a row. Scroll anchoring keeps the first visible row in place. If that row moves up, as a chat with a new
   * message does, the list would follow it: a changed key prevents that.
   */
  listKey = (key: string) => `${key}/${this.ascents.get(key) ?? 0}`

  /**
   * Called before the rows are rendered. In a scrolled list the first visible row, at the index `first`, keeps its
   * place.
   */
  lay<Row>(rows: readonly Row[], keyOf: (row: Row) => string, removals: number, first = 0) {
    if (rows === this.rows) return
    const keys = rows.map(keyOf)
    const isOwn = removals !== this.removals
    this.rows = rows
    this.removals = removals
    if (keys.join() === this.keys.join()) return
    const held = this.keys[first] ?? ''
    const now = keys.indexOf(held)
    const isPast = now >= 0 && this.keys.slice(0, first).some(above => keys.indexOf(above) > now)
    if (isPast) this.ascents.set(held, (this.ascents.get(held) ?? 0) + 1)
    const shift = first > 0 && now >= 0 && !isPast ? now - first : 0
    // After removing a row the user expects the next one in its place.
    this.former = isOwn ? [] : keys.map((_, place) => this.keys[place - shift])
    this.keys = keys
    this.movedAt = performance.now()
  }

  isMeant(place: number) {
    const former = this.former[place]
    return !former || former === this.keys[place] || performance.now() - this.movedAt > REACTION_MS
  }
}
