import { groupBy as group } from 'es-toolkit/array/groupBy'
import { sortBy as sort } from 'es-toolkit/array/sortBy'
import { uniqBy } from 'es-toolkit/array/uniqBy'

export { orderBy } from 'es-toolkit/array/orderBy'
export { default as get } from 'es-toolkit/compat/get'
export { default as isEmpty } from 'es-toolkit/compat/isEmpty'
export { default as set } from 'es-toolkit/compat/set'
export { cloneDeep as clone } from 'es-toolkit/object/cloneDeep'
export { isEqual } from 'es-toolkit/predicate/isEqual'

/** Groups entries by the value of a field. */
export const groupBy = <Entry extends object>(list: readonly Entry[], field: keyof Entry) =>
  group(list, entry => String(entry[field]))

/** Keeps the first entry for each value of a field. */
export const unionBy = <Entry extends object>(list: readonly Entry[], field: keyof Entry) =>
  uniqBy(list, entry => entry[field])

/** Sorts in ascending order; a stable sort. */
export const sortBy = <Entry extends object>(list: readonly Entry[], field: keyof Entry) => sort(list, [field])
