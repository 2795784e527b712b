import assert from 'node:assert/strict'
import { test } from 'node:test'
import { atWork, recruiterId } from './atWork.ts'

const world = atWork()

test('a recruiter finds the own positions in every state, expired ones as such', async () => {
  const { store } = world.service
  const [expired] = store.all(
    'position',
    ({ boss, type, status }) => boss === recruiterId && type === '0' && status === '0',
  )
  assert.ok(expired)
  store.update('position', expired, { invalidTime: '2020-01-01T00:00:00.000Z' })
  const list = async (condition: object) =>
    (await world.recruiter.get('/api/position/listByProfile', { condition: { type: '0', ...condition } })).items
  const all = await list({ bossId: 'somebody else', toBusiness: true })
  assert.ok(all.every(({ boss }) => boss === recruiterId))
  assert.ok(new Set(all.map(({ status }) => status)).size > 2)
  assert.ok((await list({ status: '5' })).some(({ _id }) => _id === expired._id))
  assert.ok((await list({ status: '0' })).every(({ _id, status }) => _id !== expired._id && status === '0'))
})
