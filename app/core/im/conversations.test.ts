import { deviceStore } from '#/core/storage/deviceStore'
import type { ImMessage } from '#/platform/im'
import { addMessages } from './conversations'

test('a phone whose clock is fast shows one time above a conversation, not one above each message', async () => {
  const sentAt = Date.now() - 20 * 60_000
  const say = (from: string, text: string): ImMessage => ({
    idClient: text,
    from,
    to: from === 'me' ? 'peer' : 'me',
    text,
    custom: '{"type":"text"}',
    time: sentAt,
  })
  await addMessages(deviceStore.messages, 'me', [say('me', 'a')], 'peer')
  await addMessages(deviceStore.messages, 'me', [say('peer', 'b')])
  await addMessages(deviceStore.messages, 'me', [say('me', 'c')], 'peer')
  const { lists } = await addMessages(deviceStore.messages, 'me', [say('peer', 'd')])
  expect(lists.peer?.map(entry => (entry.type === 'time' ? 'time' : entry.text))).toEqual(['d', 'c', 'b', 'a', 'time'])
})
