import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { AddFriendModel } from './AddFriendModel'

const mockOk = jest.fn()
jest.mock('#/core/nav/Nav', () => ({ Nav: { of: () => ({ ok: mockOk }) } }))

const facts = { age: '', yearsInJapan: '', hometown: '' }

test.each([
  {
    name: 'nobody has asked',
    record: {},
    sent: ['POST /api/friend/add', 'POST /api/message/friendPush'],
    is: 'myApply',
  },
  { name: 'the person has asked already', record: { applyUser: 'me', status: 'apply' }, sent: [], is: 'myApply' },
  {
    name: 'the other one was quicker',
    record: { applyUser: 'peer', status: 'apply' },
    sent: ['PUT /api/friend/update'],
    is: 'agree',
  },
  {
    name: 'the other one has refused',
    record: { applyUser: 'me', status: 'ignore' },
    sent: ['PUT /api/friend/update', 'POST /api/message/friendPush'],
    is: 'myApply',
  },
  { name: 'they are friends', record: { applyUser: 'me', status: 'agree' }, sent: [], is: '' },
])('$name', async ({ record, sent, is }) => {
  Object.assign(appModel.user, { _id: 'me', name: '林悦' })
  server.answers['/api/friend/get'] = 'status' in record ? { _id: '1', ...record } : {}
  // That the notice does not get through is no failure.
  server.answers['/api/message/friendPush'] = Object.assign(new Error('no'), { code: 500 })
  server.asked = []
  await new AddFriendModel({ data: { friendId: 'peer', filterKind: 'place', ...facts } }).onSendPress()
  expect([
    mockOk.mock.lastCall?.[0].friendStatus,
    server.asked.filter(call => / \/api\/(friend|message)\//.test(call)).slice(1),
  ]).toEqual([is, sent])
})
