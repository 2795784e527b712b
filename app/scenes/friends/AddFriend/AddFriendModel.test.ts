import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { AddFriendModel } from './AddFriendModel'

const mockOk = jest.fn()
jest.mock('#/core/nav/Nav', () => ({ Nav: { of: () => ({ ok: mockOk }) } }))

const facts = { age: '', yearsInJapan: '', hometown: '' }
const comment = '您好'
const notice = ['POST /api/message/friendPush', { to: 'peer', fromName: '林悦' }]

test.each([
  {
    name: 'there is no request yet',
    record: {},
    sent: [['POST /api/friend/add', { data: { applyUser: 'me', user: 'peer', status: 'apply', comment } }], notice],
    is: { friendStatus: 'myApply' },
  },
  {
    name: 'the user has already sent one',
    record: { applyUser: 'me', status: 'apply' },
    sent: [],
    is: { friendStatus: 'myApply' },
  },
  {
    name: 'the other person has already sent one',
    record: { applyUser: 'peer', status: 'apply' },
    sent: [['PUT /api/friend/update', { id: '1', data: { status: 'agree' } }]],
    is: { friendStatus: 'agree', applyUser: 'peer' },
  },
  {
    name: 'the other person has refused',
    record: { applyUser: 'me', status: 'ignore' },
    sent: [['PUT /api/friend/update', { id: '1', data: { status: 'apply', comment } }], notice],
    is: { friendStatus: 'myApply' },
  },
  {
    name: 'both are friends already',
    record: { applyUser: 'me', status: 'agree' },
    sent: [],
    is: { friendStatus: '' },
  },
])('AddFriendModel sends a friend request only if needed: $name', async ({ record, sent, is }) => {
  Object.assign(appModel.user, { _id: 'me', name: '林悦' })
  server.answers['/api/friend/get'] = 'status' in record ? { _id: '1', ...record } : {}
  // A failed push notice is no failure of the request.
  server.answers['/api/message/friendPush'] = Object.assign(new Error('no'), { code: 500 })
  server.sent = []
  const form = new AddFriendModel({ data: { friendId: 'peer', filterKind: 'place', ...facts } })
  form.onChangePress(comment)
  await form.onSendPress()
  expect(mockOk.mock.lastCall).toEqual([is])
  expect(server.sent.filter(([call]) => / \/api\/(friend|message)\//.test(call)).slice(1)).toEqual(sent)
})
