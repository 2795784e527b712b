import { mapValues } from 'es-toolkit/object/mapValues'
import { omit } from 'es-toolkit/object/omit'
import { omitBy } from 'es-toolkit/object/omitBy'
import { pickBy } from 'es-toolkit/object/pickBy'
import { isEqual } from 'es-toolkit/predicate/isEqual'
import { isNil } from 'es-toolkit/predicate/isNil'

/** Fields that only make sense together, such as a price and the flag that it is negotiable. */
const joint = [
  ['salary', 'discussion'],
  ['city', 'station', 'stationGroup', 'line'],
]
/** Fields that are chosen entry by entry: another phone may have changed a neighbouring entry. */
const groups = ['projectSpace', 'language', 'tags']

/** A draft of a record. It tracks the user's changes, so that changes made elsewhere are not overwritten. */
export class RecordDraft {
  private known: object[] = []

  /** Sets the loaded record and the form's initial values. */
  begin(...known: object[]) {
    this.known = known
  }

  /** State to restore after a restart: the record from which the form started. */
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
    // The request may arrive without a reply: the server's values of these fields are unknown from now on.
    this.known = this.known.map(record => omit(record, Object.keys(changes) as never[]))
    return changes
  }

  /** The complete record for the server: unchanged fields are taken from its latest version `now`. */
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
