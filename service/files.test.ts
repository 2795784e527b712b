import assert from 'node:assert/strict'
import { test } from 'node:test'
import { setImmediate } from 'node:timers/promises'
import { atWork, recruiterId, seekerId } from './atWork.ts'

const world = atWork()

const upload = async () => {
  const form = new FormData()
  form.append('files', new Blob([Buffer.from('\x89PNG\r\n\x1a\n', 'latin1')]))
  return String((await world.seeker.ask('POST', '/api/file/add', form)).data.name)
}

test('a photo goes with the last record that shows it', async () => {
  const { store } = world.service
  const [photo, shared, portrait, sent, unsaved, kept] = await Promise.all([
    upload(),
    upload(),
    upload(),
    upload(),
    upload(),
    upload(),
  ])
  const publish = (...images: string[]) => store.add('post', { user: seekerId, content: '', images })
  const [post, other, last] = [publish(photo, shared), publish(shared), publish(kept)]
  store.add('chat', { from: seekerId, to: recruiterId, text: '', custom: JSON.stringify({ avatar: sent }), time: 1 })
  const isThere = async (id: string) => (await world.seeker.ask('GET', `/image/${id}`)).status === 200
  const untilGone = async (id: string) => {
    while (store.byId('file', id)) await setImmediate()
    assert.equal(await isThere(id), false)
  }

  const undone = () => {
    store.remove('post', last)
    throw new Error('undone')
  }
  assert.throws(() => store.together(undone), /undone/)
  for (const avatar of [sent, portrait, ''])
    await world.seeker.put('/api/user/update', { id: seekerId, data: { avatar } })
  await world.seeker.ask('DELETE', '/api/information/remove', { informationId: post._id })
  await untilGone(photo)
  await untilGone(portrait)
  assert.deepEqual(await Promise.all([shared, sent, unsaved, kept].map(isThere)), [true, true, true, true])
  store.remove('post', other)
  await untilGone(shared)
})
