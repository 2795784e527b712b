import type { Bench } from '../scripts/bench.ts'
import { notedBy } from './noted.ts'

/** Groups equal lines, the most frequent first. */
const grouped = (lines: string[]) => {
  const counts = new Map<string, number>()
  for (const line of lines) counts.set(line, (counts.get(line) ?? 0) + 1)
  for (const [line, count] of [...counts].sort(([, one], [, other]) => other - one)) {
    console.log(`    ${count} × ${line}`)
  }
}

/** Counts hasty second presses that would hit something else, over all journeys. */
export default async ({ figure }: Bench) => {
  const noted = await notedBy([])
  figure('presses over all journeys', noted.filter(one => 'first' in one).length, '')
  const seconds = noted.filter(one => 'second' in one)
  figure('a second press at the same point meets something else', seconds.length, '', 0)
  grouped(seconds.map(({ where, what, second }) => `${where}: after "${what}" it presses "${second}"`))
  const moves = noted.filter(one => 'moved' in one)
  figure('a press moves others that can be pressed', moves.length, '', 0)
  grouped(
    moves.map(({ where, what, moved, by }) => `${where}: "${what}" moves by ${by}: ${moved.slice(0, 4).join(' | ')}`),
  )
}
