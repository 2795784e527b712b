import { holding } from '../characters.ts'
import { frozen } from '../frozen.ts'
import { lazy } from '../lazy.ts'
import type { Table } from '../table.ts'
import rows from './stations.json' with { type: 'json' }

export interface Station {
  /** Code of the line and two digits. */
  readonly code: string
  readonly line: string
  /** The two-digit number of the prefecture. */
  readonly place: string
  readonly name: string
  /** Code shared by this station on all its lines. */
  readonly group: string
}

export interface StationIndex extends Pick<Table<Station>, 'all' | 'get' | 'text'> {
  /** Stations of a line in order; optionally only those in a prefecture, given by its code or number. */
  on(line: string, prefecture?: string): readonly Station[]
  /** Stations of a line whose name contains a word in any notation. */
  named(word: string, line: string): readonly Station[]
}

/** Lazy index: a line's stations are parsed on first access, as a screen shows few of the 10,912. */
export function stationIndex(rows: { readonly [line: string]: readonly string[] }): StationIndex {
  const lines = new Map(Object.entries(rows))
  const known = new Map<string, readonly Station[]>()

  const read = (line: string) =>
    (lines.get(line) ?? []).map((row, index): Station => {
      const code = line + String(index + 1).padStart(2, '0')
      const [name = '', place = '', group = code] = row.split(' ')
      return { code, line, place, name, group }
    })
  function on(line: string, prefecture = '') {
    const stations = known.get(line) ?? frozen(read(line))
    known.set(line, stations)
    return prefecture ? stations.filter(({ place }) => place === prefecture.slice(0, 2)) : stations
  }
  const named = (word: string, line: string) => {
    const holds = holding(word)
    return on(line).filter(({ name }) => holds(name))
  }
  const get = (code: string | null | undefined) =>
    code?.length === 7 ? on(code.slice(0, 5))[Number(code.slice(5)) - 1] : undefined
  const all = lazy(() => frozen([...lines.keys()].flatMap(line => on(line))))

  return {
    get all() {
      return all()
    },
    get,
    text: code => get(code)?.name ?? '',
    on,
    named,
  }
}

export const StationTable = stationIndex(rows)
