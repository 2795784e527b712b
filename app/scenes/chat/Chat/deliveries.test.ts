import { error } from '#/core/ServiceHub'
import { session } from '#/core/state/session'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import type { ChatModel } from './ChatModel'
import { removeInterview, updateDelivery } from './deliveries'

const chat = { point: jest.fn() as ChatModel['point'] } as ChatModel
const told = jest.spyOn(error, 'perform').mockResolvedValue(undefined)
const changes = () => server.sent.filter(([call]) => !call.startsWith('GET') && !call.includes('analytics'))
const away = Object.assign(new Error(), { code: 502 })

beforeEach(() => {
  jest.useFakeTimers()
  session.cookie = 'mine'
  appModel.user = { _id: 'me' }
  server.answers = { '/api/message/get': { positions: ['p'] }, '/api/delivery/get': away }
  server.sent = []
})

test('updateDelivery() records a sent resume once, and retries while the server is down', async () => {
  updateDelivery(chat, 'peer', 'delivery')
  await jest.advanceTimersByTimeAsync(60_000)
  expect(changes()).toEqual([])
  server.answers['/api/delivery/get'] = {}
  await jest.advanceTimersByTimeAsync(300_000)
  const data = { positions: ['p'], recruiter: 'peer', type: 'delivery' }
  expect([changes(), told.mock.calls]).toEqual([[['POST /api/delivery/add', { data }]], []])
})

test('removeInterview() stops the retries for an interview, but not those for a sent resume', async () => {
  updateDelivery(chat, 'peer', 'delivery')
  updateDelivery(chat, 'peer', 'interview')
  await jest.advanceTimersByTimeAsync(1000)
  removeInterview('peer')
  await jest.advanceTimersByTimeAsync(1000)
  server.answers['/api/delivery/get'] = { _id: 'agreed' }
  await jest.advanceTimersByTimeAsync(300_000)
  expect(changes().map(([call]) => call)).toEqual(['PUT /api/delivery/update', 'DELETE /api/delivery/remove'])
})
