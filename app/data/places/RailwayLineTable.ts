import { holding } from '../characters.ts'
import { table } from '../table.ts'
import rows from './railwayLines.json' with { type: 'json' }

export interface RailwayLine {
  readonly code: string
  readonly name: string
  /** In full-width katakana. */
  readonly kana: string
  readonly company: string
  /** Two-digit numbers of its prefectures; empty for the shinkansen. */
  readonly place: readonly string[]
}

export const RailwayLineTable = table('code', 'name', () =>
  rows.map((row): RailwayLine => {
    const [code = '', name = '', kana = '', company = '', place = ''] = row.split(',')
    return { code, name, kana, company, place: place ? place.split(' ') : [] }
  }),
)

/** Lines in a prefecture, given by its code or number; `word` filters by name. */
export const linesIn = (prefecture: string, word = '') => {
  const holds = holding(word)
  return RailwayLineTable.all.filter(({ place, name }) => place.includes(prefecture.slice(0, 2)) && holds(name))
}
