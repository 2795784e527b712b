import { readContract, type Shape } from './shapes.ts'

const { calls, shapes } = await readContract()

export const shapeAt = (at: number) => shapes[at] as Shape

export const isAgreed = (call: string) => Object.hasOwn(calls, call)

/** Shapes of request and reply of an endpoint, such as 'GET /api/hope/list'. */
export const partsOf = (call: string) => {
  const parts = calls[call]
  if (!parts) throw new Error(`${call} stands in no contract`)
  return parts
}

export type RecordShape = Extract<Shape, { kind: 'record' }>

/** True if a name has the fixed texts of a pattern. */
export const fits = (texts: readonly string[], name: string) => {
  let from = 0
  const isInOrder = texts.every(text => {
    const at = name.indexOf(text, from)
    from = at + text.length
    return at >= 0
  })
  return isInOrder && name.startsWith(texts[0] ?? '') && name.endsWith(texts.at(-1) ?? '')
}

/** The shape of a record's field; undefined if the contract does not have it. */
export const shapeOfField = ({ fields, others }: RecordShape, name: string) => {
  const at = Object.hasOwn(fields, name) ? fields[name]?.at : others.find(({ texts }) => fits(texts, name))?.at
  return at === undefined ? undefined : shapeAt(at)
}

export const isAnyOf = (shape: Shape, kinds: readonly Shape['kind'][]): boolean =>
  shape.kind === 'oneOf' ? shape.shapes.some(at => isAnyOf(shapeAt(at), kinds)) : kinds.includes(shape.kind)

/** Names the form of a value, such as "number" or "0" or "1". */
export const describeShape = (shape: Shape): string => {
  if (shape.kind !== 'oneOf') return shape.kind === 'literal' ? JSON.stringify(shape.value) : shape.kind
  const members = shape.shapes.map(shapeAt).filter(({ kind }) => kind !== 'undefined')
  return [...new Set(members.map(describeShape))].join(' or ')
}

export const mismatch = (shape: Shape, value: unknown, name: string) =>
  `${name} has to be ${describeShape(shape)}, not ${JSON.stringify(value).slice(0, 60)}`

/** Query strings hold only texts, and no empty lists or records. */
export type From = 'address' | 'body'

/** Compares a plain value, such as a text or a number, with its shape. */
export const isValue = (shape: Shape, value: unknown, from: From = 'body') => {
  switch (shape.kind) {
    case 'any':
      return true
    case 'string':
      return typeof value === 'string'
    case 'number':
      return from === 'address' ? value !== '' && Number.isFinite(Number(value)) : typeof value === 'number'
    case 'null':
      return value === (from === 'address' ? '' : null)
    case 'undefined':
      return value === undefined
    case 'literal':
      return value === (from === 'address' ? String(shape.value) : shape.value)
    default:
      return false
  }
}
