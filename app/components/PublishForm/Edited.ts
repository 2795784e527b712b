import { omit } from 'es-toolkit/object/omit'
import { pickBy } from 'es-toolkit/object/pickBy'
import { isEqual } from 'es-toolkit/predicate/isEqual'

/** A record that is being edited. Only what differs from it is sent: what was changed elsewhere meanwhile stays. */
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
}
