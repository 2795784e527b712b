import { deviceStore } from '#/core/storage/deviceStore'
import { objectid } from '#/core/utils/objectid'
import { device } from '#/platform/device'
import type { LocalTables } from '#contract'

type Table = keyof LocalTables
type Row<T extends Table> = LocalTables[T][number]
/** `id` takes precedence over the condition. */
type Query<T extends Table> = { id: string } | { id?: string; condition: { [Field in keyof Row<T>]?: unknown } }

const { guest: tables } = deviceStore

const text = (value: unknown) => String(value ?? '')

const fits = <T extends Table>(query: Query<T>) => {
  if (query.id || !('condition' in query)) return (row: Row<T>) => row._id === query.id
  const wanted = Object.entries(query.condition)
  return (row: Row<T>) => wanted.every(([field, value]) => text(Reflect.get(Object(row), field)) === text(value))
}

/**
 * A guest's choices before the sign-up, as records in the server's format, so that they can be uploaded as they are.
 */
export const localTableData = {
  list: <T extends Table>(table: T): Promise<Row<T>[]> => tables[table].read(),

  async get<T extends Table>(table: T, query: Query<T>): Promise<Row<T> | undefined> {
    return (await localTableData.list(table)).find(fits(query))
  },

  async add<T extends Table>(table: T, record: Row<T>): Promise<Row<T> & { _id: string }> {
    const row = { ...record, _id: record._id || objectid() }
    await tables[table].update(rows => [...rows, row])
    return row
  },

  /** Updates the first match; its id stays. */
  async update<T extends Table>(table: T, { data, ...query }: Query<T> & { data: Row<T> }) {
    const { _id, ...changes } = data
    let changed: Row<T> | undefined
    await tables[table].update(rows => {
      const at = rows.findIndex(fits(query))
      if (at < 0) return rows
      changed = { ...rows[at], ...changes }
      return rows.with(at, changed)
    })
    return changed
  },

  async remove<T extends Table>(table: T, query: Query<T>) {
    const goes = fits(query)
    await tables[table].update(rows => rows.filter(row => !goes(row)))
  },

  /** All choices of the guest, in the server's format. */
  async getAll(): Promise<LocalTables> {
    const [[first, ...others], hope, chanel, deviceId] = await Promise.all([
      localTableData.list('user'),
      localTableData.list('hope'),
      localTableData.list('chanel'),
      device.uniqueId(),
    ])
    return { user: [{ ...first, deviceId }, ...others], hope, chanel }
  },

  async clearAll() {
    for (const table of Object.values(tables)) await table.remove()
  },
}
