import { deepEqual } from 'node:assert/strict'
import { test } from 'node:test'
import { setImmediate } from 'node:timers/promises'
import { startReview } from '../standIns/review.ts'
import { Store } from './store.ts'

test('a full disk ends nothing: what is due is done once there is room', async context => {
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
