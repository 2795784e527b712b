import { randomBytes } from 'node:crypto'
import { DatabaseSync, type StatementSync } from 'node:sqlite'
import { setImmediate } from 'node:timers/promises'
import type { Kept } from '../contract/index.ts'
import type { Kind, Kinds } from './kinds.ts'
import { upgrade } from './upgrade.ts'

export type Doc<K extends Kind> = Readonly<Partial<Kinds[K]> & Kept>
type Test<K extends Kind> = (record: Doc<K>) => boolean

export const newId = () => Math.floor(Date.now() / 1000).toString(16) + randomBytes(8).toString('hex')
const now = () => new Date().toISOString()
const started = now()

/** Records that every store begins with, made when their kind is first asked for. */
export type Given = { [K in Kind]?: () => (Partial<Kinds[K]> & { _id: string })[] }

/**
 * Records of every kind as JSON documents. A kind is read into memory when it is first asked for and written
 * through. Of the given records the file keeps only what was changed, or that one was removed.
 */
export class Store {
  readonly #db: DatabaseSync
  readonly #put: StatementSync
  readonly #drop: StatementSync
  readonly #kinds = new Map<Kind, Map<string, Doc<Kind>>>()
  readonly #given: Given
  readonly #examples = new Map<Kind, readonly object[]>()
  /** Hears of a new record before it is kept, and may refuse it. */
  guard?: <K extends Kind>(store: Store, kind: K, record: Doc<K>) => void
  /** Hears of each change: `before` is missing of a new record, `after` of a removed one. */
  watch?: (kind: Kind, before: Doc<Kind> | undefined, after: Doc<Kind> | undefined) => void
  /** Grows with every change: what was worked out from the records holds for as long as it stands. */
  changes = 0
  /** The kinds that the running work has changed, as they were before. */
  #before?: Map<Kind, Map<string, Doc<Kind>>>

  constructor(file: string, given: Given = {}) {
    this.#given = given
    this.#db = new DatabaseSync(file)
    this.#db.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL')
    upgrade(this.#db, file)
    this.#put = this.#db.prepare(`INSERT INTO records (kind, id, body) VALUES (?, ?, ?)
      ON CONFLICT (kind, id) DO UPDATE SET body = excluded.body`)
    this.#drop = this.#db.prepare('DELETE FROM records WHERE kind = ? AND id = ?')
  }

  #records<K extends Kind>(kind: K) {
    let records = this.#kinds.get(kind)
    if (!records) {
      const given = this.#given[kind]?.() ?? []
      this.#examples.set(kind, given)
      records = new Map(
        given.map(record => [record._id, { createAt: started, updateAt: started, ...record } as Doc<Kind>]),
      )
      for (const row of this.#db.prepare('SELECT id, body FROM records WHERE kind = ? ORDER BY place').all(kind)) {
        if (row.body === null) records.delete(String(row.id))
        else records.set(String(row.id), JSON.parse(String(row.body)))
      }
      this.#kinds.set(kind, records)
    }
    return records as Map<string, Doc<K>>
  }

  /** The records that every store begins with, as they came: nobody has changed them. */
  examples(kind: Kind): readonly { readonly _id?: string }[] {
    this.#records(kind)
    return this.#examples.get(kind) ?? []
  }

  all<K extends Kind>(kind: K, test: Test<K> = () => true) {
    return [...this.#records(kind).values()].filter(test)
  }

  first<K extends Kind>(kind: K, test: Test<K>) {
    for (const record of this.#records(kind).values()) if (test(record)) return record
  }

  byId<K extends Kind>(kind: K, id: string | undefined) {
    return id ? this.#records(kind).get(id) : undefined
  }

  /** A record that comes with the id of another takes its place. */
  add<K extends Kind>(kind: K, data: Partial<Kinds[K]> & Partial<Kept>): Doc<K> {
    const record = { _id: newId(), createAt: now(), updateAt: now(), ...data }
    if (!this.#records(kind).has(record._id)) this.guard?.(this, kind, record)
    return this.#keep(kind, record)
  }

  update<K extends Kind>(kind: K, record: Doc<K>, data: Partial<Kinds[K]>): Doc<K> {
    return this.#keep(kind, { ...record, updateAt: now(), ...data, _id: record._id })
  }

  remove<K extends Kind>(kind: K, record: Doc<K>) {
    this.#remember(kind)
    if (this.#given[kind]) this.#put.run(kind, record._id, null)
    else this.#drop.run(kind, record._id)
    this.#records(kind).delete(record._id)
    this.watch?.(kind, record, undefined)
  }

  #remember(kind: Kind) {
    this.changes++
    if (this.#before && !this.#before.has(kind)) this.#before.set(kind, new Map(this.#records(kind)))
  }

  #keep<K extends Kind>(kind: K, record: Doc<K>) {
    this.#remember(kind)
    const records = this.#records(kind)
    const before = records.get(record._id)
    this.#put.run(kind, record._id, JSON.stringify(record))
    records.set(record._id, record)
    this.watch?.(kind, before, record)
    return record
  }

  /**
   * Whether a record that somebody has written holds a text. All are looked through, some at a time, so that nobody has
   * to wait; a store that is closed meanwhile does not know.
   */
  async holds(text: string, besides: readonly Kind[]) {
    const look = this.#db.prepare(`SELECT max(place) AS last, max(instr(body, ?)) AS found FROM
      (SELECT place, body FROM records WHERE place > ? AND kind NOT IN (SELECT value FROM json_each(?))
        ORDER BY place LIMIT 1000)`)
    for (let from = 0; this.#db.isOpen; await setImmediate()) {
      const { last, found } = look.get(text, from, JSON.stringify(besides)) ?? {}
      if (found) return true
      if (!last) return false
      from = Number(last)
    }
    return undefined
  }

  /** All writes of the work together, or none. */
  together<T>(work: () => T): T {
    this.#db.exec('BEGIN')
    this.#before = new Map()
    try {
      const result = work()
      this.#db.exec('COMMIT')
      return result
    } catch (error) {
      for (const [kind, records] of this.#before) this.#kinds.set(kind, records)
      this.changes++
      // A full disk has ended it already.
      if (this.#db.isTransaction) this.#db.exec('ROLLBACK')
      throw error
    } finally {
      this.#before = undefined
    }
  }

  close() {
    this.#db.close()
  }
}
