import type { Store } from '../records/store.ts'

/** Names of codes and categories, for the text search. */

/** Everyday names of the kinds of work. */
export const everydayNames = (store: Store) => {
  const names = Map.groupBy(store.all('positionMapping'), ({ position }) => position)
  return (position?: string) => (names.get(position) ?? []).map(({ name }) => name)
}

/** Names of IT categories by id; ids are only unique within their groups. */
export const categoryNames = (store: Store, groups: RegExp) =>
  new Map(
    store
      .all('category', ({ group = '' }) => groups.test(group))
      .map(({ categoryId = '', value = '' }) => [categoryId, value]),
  )
const known = /^(Env|Qualify|Role|WorkProcess)/
const maker = /^Qualify\/.*?(SAP|Cisco)/
/** Skills of engineers: languages, phases, roles and certificates, such as "SAP MM" or "Cisco CCNA". */
export const itNames = (store: Store) =>
  new Map(
    store
      .all('category', ({ group = '' }) => known.test(group))
      .map(({ categoryId = '', group = '', value = '' }) => {
        const [, made] = maker.exec(group) ?? []
        return [categoryId, made ? `${made} ${value}` : value]
      }),
  )
