import { lazy } from '../lazy.ts'
import type { Table } from '../table.ts'
import { rows } from './stationRows.ts'

export interface Station {
  /** The line's code and two digits. */
  readonly code: string
  readonly latitude: string
  readonly line: string
  readonly longitude: string
  /** The two-digit number of the prefecture. */
  readonly place: string
  readonly name: string
  /** The code that stands for this station on all its lines. */
  readonly group: string
}

export interface StationIndex extends Pick<Table<Station>, 'all' | 'get' | 'text'> {
  /** The stations of a line in order; with a prefecture (its code or two digits) only those that lie there. */
  on(line: string, prefecture?: string): Station[]
}

/** Only the lines are indexed. A station is read from its row when it is asked for, since a screen shows few of the 10,912. */
export function stationIndex(text: string): StationIndex {
  const all = text.split('\n')
  const lines = new Map<string, { at: number; count: number }>()
  let line = { at: 0, count: 0 }
  all.forEach((row, at) => {
    if (row >= ':') line.count++
    else {
      line = { at, count: 0 }
      lines.set(row, line)
    }
  })

  function get(code: string | null | undefined): Station | undefined {
    const of = code?.slice(0, 5) ?? ''
    const found = lines.get(of)
    const number = Number(code?.slice(5))
    if (code?.length !== 7 || !found || !(number > 0 && number <= found.count)) return undefined
    const [name = '', place = '', latitude = '', longitude] = (all[found.at + number] ?? '').split(' ')
    if (longitude) return { code, latitude, line: of, longitude, place, name, group: code }
    const group = get(latitude)
    return group && { ...group, code, line: of, place, name }
  }

  function on(of: string, prefecture = '') {
    const stations: Station[] = []
    for (let number = 1; number <= (lines.get(of)?.count ?? 0); number++) {
      const station = get(of + String(number).padStart(2, '0'))
      if (station?.place.startsWith(prefecture.slice(0, 2))) stations.push(station)
    }
    return stations
  }
  const everything = lazy(() => [...lines.keys()].flatMap(code => on(code)))

  return {
    get all() {
      return everything()
    },
    get,
    text: code => get(code)?.name ?? '',
    on,
  }
}

export const StationTable = stationIndex(rows)
