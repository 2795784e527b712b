import type { RecordMeta } from '../../contract/index.ts'

/** Indexes over the records of one kind, updated with each change. */

export class ByField<Record extends RecordMeta> {
  readonly #path: readonly string[]
  readonly #found = new Map<unknown, Map<string, Record>>()

  constructor(field: string, records: Iterable<Record>) {
    this.#path = field.split('.')
    for (const record of records) this.change(undefined, record)
  }

  #value(record: Record) {
    let value: unknown = record
    for (const name of this.#path) value = (value as { [field: string]: unknown } | undefined)?.[name]
    return value
  }

  change(before: Record | undefined, after: Record | undefined) {
    const value = after && this.#value(after)
    if (before && !(after && this.#value(before) === value)) this.#found.get(this.#value(before))?.delete(before._id)
    if (!after) return
    const there = this.#found.get(value)
    if (there) there.set(after._id, after)
    else this.#found.set(value, new Map([[after._id, after]]))
  }

  with(value: unknown) {
    const there = this.#found.get(value)
    return there ? [...there.values()] : []
  }
}

const byChange = (a: RecordMeta, b: RecordMeta) => (a.updateAt < b.updateAt ? 1 : a.updateAt > b.updateAt ? -1 : 0)

export class Latest<Record extends RecordMeta> {
  /** Insertion order: the last changed record is at the end. */
  #records = new Map<string, Record>()
  #last = ''

  constructor(records: Iterable<Record>) {
    this.#sort(records)
  }

  #sort(records: Iterable<Record>) {
    const sorted = [...records].sort(byChange).reverse()
    this.#records = new Map(sorted.map(record => [record._id, record]))
    this.#last = sorted.at(-1)?.updateAt ?? ''
  }

  change(before: Record | undefined, after: Record | undefined) {
    if (before && before.updateAt !== after?.updateAt) this.#records.delete(before._id)
    if (!after) return
    const isInOrder = before?.updateAt === after.updateAt || after.updateAt >= this.#last
    this.#records.set(after._id, after)
    if (!isInOrder) this.#sort(this.all())
    else if (after.updateAt > this.#last) this.#last = after.updateAt
  }

  all() {
    return [...this.#records.values()].reverse()
  }
}
