import { coalesce } from './coalesce'
import { dedupe } from './dedupe'
import { toggled } from './toggled'

test('work that is asked for again while it runs runs once more', async () => {
  const ends: (() => void)[] = []
  const run = coalesce(() => new Promise<void>(done => ends.push(done)))
  const all = run()
  void run()
  void run()
  ends[0]?.()
  await new Promise(setImmediate)
  ends[1]?.()
  await all
  expect(ends).toHaveLength(2)
})

test('only calls for the same thing share an answer', async () => {
  const find = dedupe(async (table: string, id: string) => `${table} ${id}`)
  expect(await Promise.all([find('user', 'a'), find('user', 'b')])).toEqual(['user a', 'user b'])
})

test('a choice stays within its limit; with a limit of one, the new value replaces the former', () => {
  expect([toggled(['a', 'b'], 'c', 2), toggled(['a'], 'b', 1), toggled(['a', 'b'], 'a')]).toEqual([
    ['a', 'b'],
    ['b'],
    ['b'],
  ])
})
