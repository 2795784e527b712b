import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { API, type Checker, SymbolFlags, type Type, TypeFlags } from 'typescript/sync'

/** A place in `shapes`. */
type At = number

/** What a value of one of the contract's types looks like. */
export type Shape =
  | { kind: 'any' | 'string' | 'number' | 'null' | 'undefined' }
  | { kind: 'literal'; value: string | number | boolean }
  | { kind: 'list'; entry: At }
  | { kind: 'oneOf'; shapes: At[] }
  /** `others` are names that only a pattern tells: the texts between which anything may stand. */
  | {
      kind: 'record'
      fields: { [name: string]: { at: At; isOptional: boolean } }
      others: { texts: string[]; at: At }[]
    }

export interface Contract {
  /** What goes into each call, such as 'GET /api/hope/list', and what comes out of it. */
  calls: { [call: string]: { in: At; out: At } }
  shapes: Shape[]
}

const folder = join(import.meta.dirname, '../../contract')

/** The compiler itself says what the types mean. */
const compiled = (): Contract => {
  const api = new API({ cwd: folder })
  try {
    const index = join(folder, 'index.ts')
    const options = { strict: true, noEmit: true, allowImportingTsExtensions: true, types: [], lib: ['lib.es5.d.ts'] }
    const { checker } = api.createProgram([index], options).getProject()
    const module = checker.getSymbolOfSourceFile(index)
    const exported = module && checker.getExportsOfModule(module).find(({ name }) => name === 'Api')
    if (!exported) throw new Error('the contract exports no Api')
    return shapesOf(checker, checker.getDeclaredTypeOfSymbol(exported))
  } finally {
    api.close()
  }
}

const shapesOf = (checker: Checker, api: Type): Contract => {
  const shapes: Shape[] = []
  const known = new Map<number, At>()

  const fieldsOf = (type: Type) => {
    const symbols = checker.getPropertiesOfType(type)
    const types = symbols.length ? checker.getTypeOfSymbol(symbols) : []
    return symbols.map(({ name, flags }, at) => ({ name, flags, type: types[at] as Type }))
  }

  const at = (type: Type): At => {
    const place = known.get(type.id)
    if (place !== undefined) return place
    // A type may hold itself: its place is known before its shape is.
    const next = shapes.push({ kind: 'any' }) - 1
    known.set(type.id, next)
    shapes[next] = shapeOf(type)
    return next
  }

  const shapeOf = (type: Type): Shape => {
    const is = (flags: TypeFlags) => (type.flags & flags) !== 0
    if (type.isLiteralType()) return { kind: 'literal', value: type.value as string | number | boolean }
    if (is(TypeFlags.String | TypeFlags.TemplateLiteral)) return { kind: 'string' }
    if (is(TypeFlags.Number)) return { kind: 'number' }
    if (is(TypeFlags.Null)) return { kind: 'null' }
    if (is(TypeFlags.Undefined | TypeFlags.Never)) return { kind: 'undefined' }
    if (type.isUnionType()) return { kind: 'oneOf', shapes: type.getTypes().map(at) }
    if (type.isTypeReference() && (checker.isArrayType(type) || checker.isTupleType(type)))
      return { kind: 'list', entry: at(checker.getTypeArguments(type)[0] ?? checker.getNeverType()) }
    if (!type.isObjectType() && !type.isIntersectionType()) return { kind: 'any' }
    const fields = fieldsOf(type).map(({ name, flags, type: inner }) => [
      name,
      { at: at(inner), isOptional: (flags & SymbolFlags.Optional) !== 0 },
    ])
    const others = checker.getIndexInfosOfType(type).map(({ keyType, valueType }) => ({
      texts: keyType.isTemplateLiteralType() ? [...keyType.texts] : ['', ''],
      at: at(valueType),
    }))
    return { kind: 'record', fields: Object.fromEntries(fields), others }
  }

  /** `object` in the place of all that goes in stands for nothing. */
  const nothing = shapes.push({ kind: 'record', fields: {}, others: [] }) - 1
  const calls = fieldsOf(api).map(({ name, type }) => {
    const { in: sent, out } = Object.fromEntries(fieldsOf(type).map(field => [field.name, field.type]))
    if (!sent || !out) throw new Error(`${name} is no endpoint`)
    return [name, { in: sent.flags & TypeFlags.NonPrimitive ? nothing : at(sent), out: at(out) }]
  })
  return { calls: Object.fromEntries(calls), shapes }
}

const sources = [
  import.meta.filename,
  ...readdirSync(folder)
    .toSorted()
    .map(file => join(folder, file)),
]
const cache = join(import.meta.dirname, '../../node_modules/.cache')
const file = join(cache, 'kivo-contract.json')

/** Reading the types takes a second or two: what came of it is cached until the contract changes. */
export const readContract = (): Contract => {
  const hash = createHash('sha256')
  for (const source of sources) hash.update(readFileSync(source))
  const version = hash.digest('hex')
  try {
    const cached = JSON.parse(readFileSync(file, 'utf8'))
    if (cached.version === version) return cached
  } catch {
    // The first start, or one that ended while it wrote.
  }
  const contract = compiled()
  try {
    mkdirSync(cache, { recursive: true })
    writeFileSync(file, JSON.stringify({ version, ...contract }))
  } catch {
    // Without a cache, the next start reads the types again.
  }
  return contract
}
