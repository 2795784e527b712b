import type { Bench } from '../../../scripts/bench.ts'
import { railways } from '../railways.ts'

export default async ({ time, figure }: Bench) => {
  figure('station table: load and index', await time(railways, 1), 'ms')

  const { StationTable } = await railways()
  const { stationIndex } = await import('./StationTable.ts')
  const { default: rows } = await import('./stations.json', { with: { type: 'json' } })
  figure('of which index', await time(() => stationIndex(rows)), 'ms')

  const codes = StationTable.all.map(({ code }) => code)
  const few = codes.slice(0, 100)
  const small = stationIndex({ 11101: rows[11101], 11102: rows[11102], 11103: rows[11103] })
  // Scattered over the table, like those in a list of positions.
  const lookUp = (table: typeof StationTable, known: string[]) => () => {
    for (let at = 0; at < 100_000; at++) table.get(known[(at * 7919) % known.length])
  }
  const all = await time(lookUp(StationTable, codes))
  figure('100,000 stations by code', all, 'ms')
  figure('the same against a table of 100 stations', all / (await time(lookUp(small, few))), 'times', 2)
}
