import { mapValues } from 'es-toolkit/object/mapValues'
import { omit } from 'es-toolkit/object/omit'
import { omitBy } from 'es-toolkit/object/omitBy'
import { pickBy } from 'es-toolkit/object/pickBy'
import { isEqual } from 'es-toolkit/predicate/isEqual'
import { isNil } from 'es-toolkit/predicate/isNil'

/** What only says something together: a price goes with whether it is open to discussion. */
const joint = [
  ['salary', 'discussion'],
  ['city', 'station', 'stationGroup', 'line'],
]
/** What is chosen entry by entry: another phone may have changed the one beside it. */
const groups = ['projectSpace', 'language', 'tags']

/** A record that is being edited. It knows what the person has changed: what was changed elsewhere meanwhile stays. */
export class RecordDraft {
  private known: object[] = []

  /** The record as it was loaded, and as the form began with it. */
  begin(...known: object[]) {
    this.known = known
  }

  /** A form that is given back goes on from the record with which it began. */
  get toKeep() {
    return this.known
  }
  set toKeep(known) {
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
    const { known } = this
    const changes = this.changes(data)
    const isChanged = (field: string) =>
      (joint.find(fields => fields.includes(field)) ?? [field]).some(f => f in changes)
    return mapValues(data, (value, field) => {
      const { [field]: kept } = now
      if (isNil(kept)) return value
      if (!isChanged(String(field))) return kept
      if (!groups.includes(String(field))) return value
      const isKnown = (entry: unknown, name: string) =>
        known.some(record => isEqual(Object(Reflect.get(record, field))[name], entry))
      return { ...Object(kept), ...omitBy(Object(value), isKnown) }
    }) as Data
  }
}
