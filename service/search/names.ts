import type { Store } from '../records/store.ts'

/** Names of codes and categories, for the text search. */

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

/** A value with its field, such as 日语N1; empty if it is unknown. */
export const labelled = (label: string, value = '') => (value ? label + value : '')
