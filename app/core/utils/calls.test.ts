import { coalesce } from './coalesce'
import { dedupe } from './dedupe'
import { toggled } from './toggled'

test('coalesce() runs once more for all calls during a run', async () => {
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

test('coalesce() also runs once more after a failure, which reaches its caller', async () => {
  const work = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(undefined)
  const run = coalesce(work)
  const all = run()
  void run()
  await expect(all).rejects.toThrow('offline')
  expect(work).toHaveBeenCalledTimes(2)
})

test('dedupe() does not share a run between calls with different arguments', async () => {
  const find = dedupe(async (table: string, id: string) => `${table} ${id}`)
  expect(await Promise.all([find('user', 'a'), find('user', 'b')])).toEqual(['user a', 'user b'])
})

test('toggled() respects the limit, and replaces the entry if only one is allowed', () => {
  expect([toggled(['a', 'b'], 'c', 2), toggled(['a'], 'b', 1), toggled(['a', 'b'], 'a')]).toEqual([
    ['a', 'b'],
    ['b'],
    ['b'],
  ])
})
