import { frozen } from './frozen.ts'
import { lazy } from './lazy.ts'

/** A fixed, ordered list whose entries are found at once by their code. */
export interface Table<Entry> {
  /** In the order in which screens show it. */
  readonly all: readonly Entry[]
  get(code: string | null | undefined): Entry | undefined
  /** What is shown for a code; empty for a code that the table lacks. */
  text(code: string | null | undefined): string
  /** The texts of several codes in the table's order, joined by "、". */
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
