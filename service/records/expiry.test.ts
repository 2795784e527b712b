import assert from 'node:assert/strict'
import { test } from 'node:test'
import { forgetExpired } from './expiry.ts'
import { Store } from './store.ts'

test('what serves for a while only is forgotten after it, and a session that is in use stays', () => {
  const store = new Store(':memory:')
  const add = (_id: string, days: number) => {
    const time = Date.now() - days * 24 * 3600_000
    const at = new Date(time).toISOString()
    const kept = { _id, createAt: at, updateAt: at }
    for (const kind of ['code', 'uploadCode'] as const) store.add(kind, { ...kept, until: time })
    store.add('tries', { ...kept, since: time })
    for (const kind of ['quota', 'mailCheck', 'session', 'chat'] as const) store.add(kind, kept)
    store.add('session', { ...kept, _id: `${_id} signed in`, user: 'x' })
    const created = new Date(time - 365 * 24 * 3600_000).toISOString()
    store.add('session', { ...kept, _id: `${_id} in use`, createAt: created, user: 'x', seenAt: at })
  }
  add('now', -0.01)
  add('old', 40)
  forgetExpired(store)
  const left = (['code', 'uploadCode', 'tries', 'quota', 'mailCheck', 'session', 'chat'] as const).flatMap(kind =>
    store.all(kind, ({ _id }) => _id.startsWith('old')).map(({ _id }) => `${kind}: ${_id}`),
  )
  assert.deepEqual(left, ['session: old signed in', 'session: old in use', 'chat: old'])
  assert.equal(store.all('tries').length, 1)

  add('of this hour', 0.01)
  forgetExpired(store)
  const kinds = ['code', 'tries', 'quota', 'mailCheck', 'session'] as const
  const kept = kinds.filter(kind => store.byId(kind, 'of this hour'))
  assert.deepEqual(kept, kinds, 'who comes a little late is told so, and a limit holds for its whole time')
  store.close()
})
