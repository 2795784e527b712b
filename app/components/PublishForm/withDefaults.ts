import { omitBy } from 'es-toolkit/object/omitBy'
import { isNil } from 'es-toolkit/predicate/isNil'

/** A part of a record as a form edits it: what it lacks is blank. */
export const withDefaults = <Part extends object>(empty: Part, given: Partial<Part> | null = {}): Part => ({
  ...empty,
  ...omitBy(given ?? {}, isNil),
})
