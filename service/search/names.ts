import type { Store } from '../records/store.ts'

/** What codes and categories are called, for searches by words. */

/** What people call a kind of work, beside its name. */
export const everydayNames = (store: Store) => {
  const names = Map.groupBy(store.all('positionMapping'), ({ position }) => position)
  return (position?: string) => (names.get(position) ?? []).map(({ name }) => name)
}

/** The names of IT categories by their ids, which stand for something else in other groups. */
export const categoryNames = (store: Store, groups: RegExp) =>
  new Map(
    store
      .all('category', ({ group = '' }) => groups.test(group))
      .map(({ categoryId = '', value = '' }) => [categoryId, value]),
  )
const known = /^(Env|Qualify|Role|WorkProcess)/
const maker = /^Qualify\/.*?(SAP|Cisco)/
/** What engineers know and do: languages and the like, phases, roles and certificates, such as "SAP MM" or "Cisco CCNA". */
export const itNames = (store: Store) =>
  new Map(
    store
      .all('category', ({ group = '' }) => known.test(group))
      .map(({ categoryId = '', group = '', value = '' }) => {
        const [, made] = maker.exec(group) ?? []
        return [categoryId, made ? `${made} ${value}` : value]
      }),
  )
