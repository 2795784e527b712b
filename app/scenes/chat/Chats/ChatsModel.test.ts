import { router } from '#/core/router/router'
import { im } from '#/core/ServiceHub'
import { server } from '#/testing/server'
import { ChatsModel } from './ChatsModel'

test('what a message says shows also where its sender’s line is slow', async () => {
  jest.useFakeTimers()
  const seen = jest.spyOn(router, 'currentScene').mockReturnValue('personMessage')
  const session = { _id: 's', to: 'peer', msg: 'old', updateAt: '2026-05-03T03:00:00Z' }
  server.answers['/api/message/chatListV2'] = () => ({
    items: [{ ...session }],
    totalItems: 1,
    options: { user: {}, customerService: [] },
  })
  const model = new ChatsModel()
  await model.items.refresh()
  jest.spyOn(im, 'getUnread').mockResolvedValue({ peer: 1 })
  seen.mockReturnValue('personJobHunt')
  model.events.reloadChat()
  await jest.advanceTimersByTimeAsync(2000)
  seen.mockReturnValue('personMessage')
  model.refresh()
  await jest.advanceTimersByTimeAsync(1000)
  session.msg = 'new'
  await jest.advanceTimersByTimeAsync(3000)
  expect(model.items.items[0]?.message).toBe('new')

  // Once it is there, nobody asks again.
  jest.spyOn(im, 'getUnread').mockResolvedValue({ peer: 2 })
  server.asked = []
  session.msg = 'newer'
  model.events.reloadChat()
  await jest.advanceTimersByTimeAsync(60_000)
  expect([model.items.items[0]?.message, server.asked]).toEqual(['newer', ['GET /api/message/chatListV2']])
  model.close()
})
