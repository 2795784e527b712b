import { ok } from 'node:assert/strict'
import { test } from 'node:test'
import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import { text } from './input.ts'
import { Store } from './store.ts'

test('what is kept of a long request takes no more memory than it holds', () => {
  setFlagsFromString('--expose-gc')
  const gc: () => void = runInNewContext('gc')
  const store = new Store(':memory:')
  const heap = () => {
    gc()
    return process.memoryUsage().heapUsed
  }
  const before = heap()
  for (let at = 0; at < 100; at++) store.add('letter', { user: 'a', content: text(`${at}`.padEnd(1_000_000, 'x')) })
  ok(heap() - before < 10_000_000)
  store.close()
})
