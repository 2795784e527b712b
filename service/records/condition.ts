import { Query } from 'mingo'
import { invalid } from './fault.ts'
import { type Fields, fields, isFields, mostEntries } from './input.ts'

/*
 * Conditions come from outside. Only the operators below are known, so none can run code, and a condition
 * has a bounded size. A query string knows texts only: "1" therefore also finds 1, "true" also true, and an
 * empty text also what is missing.
 */
const deepest = 6
const mostTests = 100

const sameValues = (value: unknown): unknown[] => {
  if (value === '' || value === null || value === undefined) return ['', null]
  if (typeof value === 'number' || typeof value === 'boolean') return [value, String(value)]
  if (value === 'true' || value === 'false') return [value, value === 'true']
  if (typeof value === 'string' && String(Number(value)) === value) return [value, Number(value)]
  if (typeof value === 'string') return [value]
  throw invalid('unknown value in a condition')
}
const anyOf = (value: unknown) => (Array.isArray(value) ? value : [value]).slice(0, mostEntries).flatMap(sameValues)
const bound = (value: unknown) => (typeof value === 'number' ? value : sameValues(value).at(-1))

const literal = (text: string) => text.replaceAll('\\', '').replace(/[.*+?^${}()|[\]]/g, '\\$&')

const operators: Record<string, (value: unknown) => Fields> = {
  $eq: value => ({ $in: anyOf(value) }),
  $in: value => ({ $in: anyOf(value) }),
  $ne: value => ({ $nin: anyOf(value) }),
  $nin: value => ({ $nin: anyOf(value) }),
  $gt: value => ({ $gt: bound(value) }),
  $gte: value => ({ $gte: bound(value) }),
  $lt: value => ({ $lt: bound(value) }),
  $lte: value => ({ $lte: bound(value) }),
  /** A part of a text, in any case. Screens put backslashes before signs. */
  $holds: value => ({ $regex: new RegExp(literal(String(value)), 'i') }),
  $exists: value => ({ $exists: value === true || value === 'true' }),
}

const tests = (outside: unknown, count = { tests: 0 }, path = '', depth = 0): Fields[] => {
  // An inner condition that says nothing would fit every record.
  if (!isFields(outside) || !Object.keys(outside).length) throw invalid('an empty condition')
  count.tests += Object.keys(outside).length
  if (depth > deepest || count.tests > mostTests) throw invalid('a condition is too large')
  return Object.entries(outside).flatMap(([name, value]) => {
    if (name === '$and' || name === '$or') {
      const parts = (Array.isArray(value) ? value : [value]).slice(0, 50)
      return [{ [name]: parts.map(part => ({ $and: tests(part, count, '', depth + 1) })) }]
    }
    if (name.startsWith('$')) {
      const operator = Object.hasOwn(operators, name) && operators[name]
      if (!operator || !path) throw invalid(`unknown operator ${name}`)
      return [{ [path]: operator(value) }]
    }
    const inner = path ? `${path}.${name}` : name
    return isFields(value) ? tests(value, count, inner, depth + 1) : [{ [inner]: { $in: anyOf(value) } }]
  })
}

export const matcher = (outside: unknown) => {
  const isOpen = !Object.keys(fields(outside)).length
  const query = new Query(isOpen ? {} : { $and: tests(outside) }, { scriptEnabled: false })
  return (record: object) => query.test(record as Fields)
}
