import { uniqBy } from 'es-toolkit/array/uniqBy'
import { isEqual } from 'es-toolkit/predicate/isEqual'
import { actionBound, observableRef } from 'mobx'

/**
 * The rows that a list shows, in which the person may change something, or take one out, while the server is being asked
 * for them: its answer does not know of that yet.
 */
export class OptimisticRows<Row> {
  @observableRef accessor all: readonly Row[] = []
  /** What was changed since the server was last asked, by key. */
  private readonly changed = new Map<string, Partial<Row>>()
  /** How many rows were ever taken out. */
  removals = 0
  readonly keyOf: (row: Row) => string

  constructor(keyOf: (row: Row) => string) {
    this.keyOf = keyOf
  }

  /** The server is asked now: its answer knows of all that was changed until here. */
  onRequest() {
    this.changed.clear()
  }

  /** Changes one row; the others are not drawn again. What says the same as before draws nothing. */
  @actionBound change(key: string, fields: Partial<Row>) {
    const former = this.all.find(row => this.keyOf(row) === key)
    const changed = former && { ...former, ...fields }
    if (!changed || isEqual(former, changed)) return
    this.changed.set(key, { ...this.changed.get(key), ...fields })
    this.all = this.all.map(row => (row === former ? changed : row))
  }

  /** Answers how many there were of it. */
  @actionBound remove(key: string) {
    const left = this.all.filter(row => this.keyOf(row) !== key)
    const gone = this.all.length - left.length
    this.removals++
    this.all = left
    return gone
  }

  /** Takes the place of all rows. One that says the same as before is the same object, and is not drawn again. */
  replace(rows: readonly Row[]) {
    const before = new Map(this.all.map(row => [this.keyOf(row), row]))
    const latest = rows.map(row => {
      const key = this.keyOf(row)
      const changes = this.changed.get(key)
      const now = changes ? { ...row, ...changes } : row
      const former = before.get(key)
      return former && isEqual(former, now) ? former : now
    })
    this.all = uniqBy(latest, this.keyOf)
  }

  /** What moved down while the person read comes with the next page again. */
  append(rows: readonly Row[]) {
    this.all = uniqBy([...this.all, ...rows], this.keyOf)
  }
}
