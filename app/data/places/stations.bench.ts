import type { Bench } from '../../../scripts/bench.ts'
import { railways } from '../railways.ts'

export default async ({ time, figure }: Bench) => {
  figure('station table: load and index', await time(railways, 1), 'ms')

  const { StationTable } = await railways()
  const { stationIndex } = await import('./StationTable.ts')
  const { default: rows } = await import('./stations.json', { with: { type: 'json' } })
  figure('of which index', await time(() => stationIndex(rows)), 'ms')

  // The limit is 12.5 ms, as a phone may take four times as long, and 50 ms.
  figure(
    'a word in the names of all 10,912 stations, first time',
    await time(() => StationTable.named('新宿'), 1),
    'ms',
    12.5,
  )
  figure('the next word', await time(() => StationTable.named('東京')), 'ms', 12.5)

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
