import { minBy } from 'es-toolkit/array/minBy'
import { type Fields, isFields } from '../records/input.ts'
import {
  describeShape,
  fits,
  isAnyOf,
  isValue,
  mismatch,
  partsOf,
  type RecordShape,
  shapeAt,
  shapeOfField,
} from './contract.ts'
import type { Shape } from './shapes.ts'

/** Null stands for a value that nobody has set. */
export const isSet = (value: unknown) => value !== undefined && value !== null
const isEmpty = (value: unknown) => value === '' || (Array.isArray(value) && !value.length)

/** Some servers leave out all empty texts and lists: known to be false once an empty one has come. */
let leavesOutEmpty = true

const hasKind = (shape: Shape, value: unknown) => {
  if (shape.kind === 'list') return Array.isArray(value)
  return shape.kind === 'record' ? isFields(value) : isValue(shape, value)
}

const dates = /\.(createAt|updateAt|invalidTime)$/
const isDate = (value: unknown) => /^\d{4}-\d\d-\d\dT\d\d:\d\d/.test(String(value))

const plain = (name: string) => name.toLowerCase().replaceAll('_', '')
/** True for names like "birth" and "birthday", or "createAt" and "create_at", but not for "deviceId" and "id". */
const isAlike = (one: string, other: string) =>
  plain(one).startsWith(plain(other)) || plain(other).startsWith(plain(one))

const hasKnownField = (shape: Shape, value: unknown) =>
  shape.kind === 'record' && isFields(value) && Object.keys(value).some(name => shapeOfField(shape, name))

/** Lists what the app would misunderstand in the data of a reply; `select` names the fields that were asked for. */
export const dataFaults = (call: string, data: unknown, select: string) => {
  const selected = select.split(/[,\s]+/).filter(Boolean)
  const isAsked = (place: string, name: string) =>
    !selected.length || place !== 'data.items[]' || selected.includes(name)

  /** Compares all values at one place, such as the salaries of a list, with their shape. */
  const faults = (shape: Shape, values: readonly unknown[], place: string): string[] => {
    if (shape.kind === 'oneOf') {
      const members = shape.shapes.map(shapeAt)
      const closest = (value: unknown) => {
        const ofKind = members.filter(member => hasKind(member, value))
        const known = ofKind.filter(member => hasKnownField(member, value))
        const fitting = known.length ? known : ofKind
        return fitting.length > 1 ? minBy(fitting, member => faults(member, [value], place).length) : fitting[0]
      }
      return [...Map.groupBy(values, closest)].flatMap(([member, same]) =>
        member ? faults(member, same, place) : [mismatch(shape, same[0], place)],
      )
    }
    const wrong = values.find(value => !hasKind(shape, value))
    if (wrong !== undefined) return [mismatch(shape, wrong, place)]
    const noDate = dates.test(place) && values.find(value => !isDate(value))
    if (noDate) return [`${place} has to be like "2026-01-31T09:00:00.000Z", not ${JSON.stringify(noDate)}`]
    if (shape.kind === 'list') return faults(shapeAt(shape.entry), values.flat().filter(isSet), `${place}[]`)
    return shape.kind === 'record' && values.length ? recordFaults(shape, values.filter(isFields), place) : []
  }

  /** Only what all records of a list lack is missing: one may lack what nobody has set. */
  const recordFaults = (shape: RecordShape, records: readonly Fields[], place: string) => {
    const names = [...new Set(records.flatMap(Object.keys))]
    const valuesOf = (name: string) => records.map(record => record[name]).filter(isSet)
    if (names.some(name => name !== 'items' && valuesOf(name).some(isEmpty))) leavesOutEmpty = false

    // Harmless, unless one of them is another name for what is missing.
    const unknown = names.filter(name => !shapeOfField(shape, name))
    const others = unknown.slice(0, 5).join(', ')
    if (others && unknown.length === names.length) return [`${place} has nothing that the app knows, only ${others}`]

    const missing = Object.entries(shape.fields).flatMap(([name, { at, isOptional }]) => {
      const isPage = name === 'items'
      // An empty record stands for none.
      if (names.includes(name) || !isAsked(place, name) || !(names.length || isPage)) return []
      const field = `${place}.${name} (${describeShape(shapeAt(at))}) is missing`
      const renamed = unknown.find(other => isAlike(other, name))
      if (renamed) return [`${field}, but there is ${renamed}, which the app does not know`]
      const mayBeEmpty = !isPage && name !== '_id' && isAnyOf(shapeAt(at), ['string', 'list'])
      if (isOptional || isAnyOf(shapeAt(at), ['undefined', 'any'])) return []
      if (mayBeEmpty && (leavesOutEmpty || records.length === 1)) return []
      return [others ? `${field}; the app does not know ${others}` : field]
    })
    return [
      ...missing,
      ...Object.entries(shape.fields).flatMap(([name, { at }]) =>
        faults(shapeAt(at), valuesOf(name), `${place}.${name}`),
      ),
      ...shape.others.flatMap(({ texts, at }) => {
        const fitting = names.filter(name => !Object.hasOwn(shape.fields, name) && fits(texts, name))
        return faults(shapeAt(at), fitting.flatMap(valuesOf), `${place}[]`)
      }),
    ]
  }
  return faults(shapeAt(partsOf(call).out), [data], 'data')
}
