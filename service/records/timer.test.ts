import { deepEqual, throws } from 'node:assert/strict'
import { test } from 'node:test'
import { setImmediate } from 'node:timers/promises'
import { startReview } from '../fakes/review.ts'
import { fillDisk } from '../testing/fullDisk.ts'
import { Store } from './store.ts'

test('runEvery() continues after a full disk: the fake review publishes an offer that was due', async context => {
  context.mock.timers.enable({ apis: ['setInterval', 'Date'] })
  const heard = context.mock.method(console, 'error', () => {})
  const store = new Store(':memory:')
  const { _id } = store.add('position', { status: '4' })
  const full = context.mock.method(store, 'update', () => {
    throw new Error('database or disk is full')
  })
  const stop = startReview(store)
  const status = async () => {
    context.mock.timers.tick(60_000)
    await setImmediate()
    return store.byId('position', _id)?.status
  }
  const before = await status()
  full.mock.restore()
  deepEqual([before, await status(), heard.mock.callCount() > 0], ['4', '0', true])
  stop()
  store.close()
})

test('on a full disk records can still be read and sessions started, and other changes fail', context => {
  const store = new Store(':memory:')
  const full = fillDisk(context)
  const { _id } = store.add('session', { user: 'x' })
  const written = [
    'chat',
    'comment',
    'file',
    'friend',
    'letter',
    'message',
    'position',
    'post',
    'resume',
    'user',
  ] as const
  for (const kind of written) throws(() => store.add(kind, {}), /full/, kind)
  throws(() => store.transaction(() => store.add('quota', { used: 1 })), /full/)
  deepEqual(
    [store.byId('session', _id)?.user, written.flatMap(kind => store.all(kind)), store.all('quota')],
    ['x', [], []],
  )
  full.mock.restore()
  store.close()
})
