import { omitBy } from 'es-toolkit/object/omitBy'
import { isNil } from 'es-toolkit/predicate/isNil'

/** Fills missing fields with blanks for editing. */
export const withDefaults = <Part extends object>(empty: Part, given: Partial<Part> | null = {}): Part => ({
  ...empty,
  ...omitBy(given ?? {}, isNil),
})
