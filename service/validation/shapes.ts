import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/** An index in `shapes`. */
export type At = number

/** Runtime description of a contract type. */
export type Shape =
  | { kind: 'any' | 'string' | 'number' | 'null' | 'undefined' }
  | { kind: 'literal'; value: string | number | boolean }
  | { kind: 'list'; entry: At }
  | { kind: 'oneOf'; shapes: At[] }
  /** `others` are names given by a pattern: the fixed texts around a placeholder. */
  | {
      kind: 'record'
      fields: { [name: string]: { at: At; isOptional: boolean } }
      others: { texts: string[]; at: At }[]
    }

export interface Contract {
  /** Shapes of request and reply by endpoint, such as 'GET /api/hope/list'. */
  calls: { [call: string]: { in: At; out: At } }
  shapes: Shape[]
}

const folder = join(import.meta.dirname, '../../contract')

const sources = [
  join(import.meta.dirname, 'compiled.ts'),
  ...readdirSync(folder)
    .toSorted()
    .map(file => join(folder, file)),
]
const cache = join(import.meta.dirname, '../../node_modules/.cache')
const file = join(cache, 'kivo-contract.json')

/** Reading the types takes a second or two: the result is cached until the contract changes. */
export const readContract = async (): Promise<Contract> => {
  const hash = createHash('sha256')
  for (const source of sources) hash.update(readFileSync(source))
  const version = hash.digest('hex')
  try {
    const cached = JSON.parse(readFileSync(file, 'utf8'))
    if (cached.version === version) return cached
  } catch {
    // No cache yet, or one that was cut off by a crash.
  }
  // Loaded on demand: the compiler takes longer to load than everything else here.
  const { compiled } = await import('./compiled.ts')
  const contract = compiled(folder)
  try {
    mkdirSync(cache, { recursive: true })
    writeFileSync(file, JSON.stringify({ version, ...contract }))
  } catch {
    // Without a cache, the next start reads the types again.
  }
  return contract
}
