import { frozen } from './frozen.ts'
import { lazy } from './lazy.ts'

/** An ordered list with an index by code. */
export interface Table<Entry> {
  /** Entries in display order. */
  readonly all: readonly Entry[]
  get(code: string | null | undefined): Entry | undefined
  /** Text for a code; empty if unknown. */
  text(code: string | null | undefined): string
  /** Texts for several codes in the table's order, joined by "、". */
  texts(codes: readonly string[] | null | undefined): string
}

export function table<Code extends string, Text extends string, Entry extends Readonly<Record<Code | Text, string>>>(
  code: Code,
  text: Text,
  read: () => readonly Entry[],
): Table<Entry> {
  const all = lazy(() => frozen(read()))
  const index = lazy(() => new Map<string, Entry>(all().map(entry => [entry[code], entry])))
  const get = (wanted: string | null | undefined) => (wanted ? index().get(wanted) : undefined)
  return {
    get all() {
      return all()
    },
    get,
    text: wanted => get(wanted)?.[text] ?? '',
    texts(codes) {
      const wanted = new Set<string>(codes)
      return all()
        .filter(entry => wanted.has(entry[code]))
        .map(entry => entry[text])
        .join('、')
    },
  }
}
