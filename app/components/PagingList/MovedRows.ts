import { REACTION_MS } from '#/core/feedback/usePressReady'

/** Rows that have just changed places: a press that is on its way was meant for what lay there before. */
export class MovedRows {
  private rows: readonly unknown[] = []
  private keys: readonly string[] = []
  private removals = 0
  /** What lay at each place before. */
  private former: readonly (string | undefined)[] = []
  private movedAt = Number.NEGATIVE_INFINITY
  /** How often a row has gone up past others while it was the first one in sight. */
  private readonly ascents = new Map<string, number>()

  /**
   * What the list knows a row by. Scroll anchoring holds the first row in sight: where that one goes up past others, as a
   * chat does with a new message, it counts as another row from then on, or the list would go with it.
   */
  listKey = (key: string) => `${key}/${this.ascents.get(key) ?? 0}`

  /** The list draws these now. Once it is scrolled, the first row in sight, at the place `first`, stays where it is. */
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
    // Whoever has taken a row out knows that the next one takes its place.
    this.former = isOwn ? [] : keys.map((_, place) => this.keys[place - shift])
    this.keys = keys
    this.movedAt = performance.now()
  }

  isMeant(place: number) {
    const former = this.former[place]
    return !former || former === this.keys[place] || performance.now() - this.movedAt > REACTION_MS
  }
}
