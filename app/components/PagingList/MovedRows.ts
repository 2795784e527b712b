import { REACTION_MS } from '#/core/feedback/useSettled'

/** Rows that have just changed places: a press that is on its way was meant for what lay there before. */
export class MovedRows {
  private rows: readonly unknown[] = []
  private keys: readonly string[] = []
  private removals = 0
  /** What lay at each place before. */
  private former: readonly (string | undefined)[] = []
  private movedAt = Number.NEGATIVE_INFINITY

  /** The list draws these now. Once it is scrolled, the row at the place `first` stays where it is. */
  lay<Row>(rows: readonly Row[], keyOf: (row: Row) => string, removals: number, first = 0) {
    if (rows === this.rows) return
    const keys = rows.map(keyOf)
    const isOwn = removals !== this.removals
    Object.assign(this, { rows, removals })
    if (keys.join() === this.keys.join()) return
    const shift = first > 0 ? Math.max(0, keys.indexOf(this.keys[first] ?? '')) - first : 0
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
