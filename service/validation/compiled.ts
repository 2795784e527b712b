import { join } from 'node:path'
import { API, type Checker, SymbolFlags, type Type, TypeFlags } from 'typescript/sync'
import type { At, Contract, Shape } from './shapes.ts'

/** Reads the contract's types with the TypeScript compiler. */
export const compiled = (folder: string): Contract => {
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
    return symbols.map(({ name, flags }, index) => ({ name, flags, type: types[index] as Type }))
  }

  const at = (type: Type): At => {
    const place = known.get(type.id)
    if (place !== undefined) return place
    // Reserves the index first: types may be recursive.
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
    if (type.isTypeReference() && (checker.isArrayType(type) || checker.isTupleType(type))) {
      return { kind: 'list', entry: at(checker.getTypeArguments(type)[0] ?? checker.getNeverType()) }
    }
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

  /** A request of the type `object` has no parameters. */
  const nothing = shapes.push({ kind: 'record', fields: {}, others: [] }) - 1
  const calls = fieldsOf(api).map(({ name, type }) => {
    const { in: sent, out } = Object.fromEntries(fieldsOf(type).map(field => [field.name, field.type]))
    if (!sent || !out) throw new Error(`${name} is no endpoint`)
    return [name, { in: sent.flags & TypeFlags.NonPrimitive ? nothing : at(sent), out: at(out) }]
  })
  return { calls: Object.fromEntries(calls), shapes }
}
