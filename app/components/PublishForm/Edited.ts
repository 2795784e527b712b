import { mapValues } from 'es-toolkit/object/mapValues'
import { omit } from 'es-toolkit/object/omit'
import { pickBy } from 'es-toolkit/object/pickBy'
import { isEqual } from 'es-toolkit/predicate/isEqual'
import { isNil } from 'es-toolkit/predicate/isNil'

/** A record that is being edited. It knows what the person has changed: what was changed elsewhere meanwhile stays. */
export class Edited {
  private known: object[] = []

  /** The record as it was loaded, and as the form began with it. */
  begin(...known: object[]) {
    this.known = known
  }

  get isPublished() {
    return this.known.some(record => 'status' in record && record.status === '0')
  }

  changes<Data extends object>(data: Data): Partial<Data> {
    const isKnown = (value: unknown, field: PropertyKey) =>
      this.known.some(record => isEqual(Reflect.get(record, field), value))
    const changes = pickBy(data, (value, field) => !isKnown(value, field))
    // They may arrive without an answer: what the server holds of these fields is unknown from here on.
    this.known = this.known.map(record => omit(record, Object.keys(changes) as never[]))
    return changes
  }

  /** The whole record, as the server takes it: what this form has not changed is as the server holds it `now`. */
  whole<Data extends object>(data: Data, now: { [Field in keyof Data]?: unknown }): Data {
    const changes = this.changes(data)
    return mapValues(data, (value, field) => {
      const { [field]: kept } = now
      return field in changes || isNil(kept) ? value : kept
    }) as Data
  }
}
