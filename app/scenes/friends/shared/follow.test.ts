import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { Follow } from './follow'

beforeEach(() => {
  Object.assign(appModel.user, { _id: 'me' })
  server.asked = []
})

const mutual = { _id: '1', createBy: 'me', user: 'peer', type: 'bothCare' }
const mine = { ...mutual, type: 'care' }
const theirs = { ...mine, createBy: 'peer', user: 'me' }
const add = 'POST /api/care/add'
const update = 'POST /api/care/update'
const remove = 'DELETE /api/care/remove'

test.each([
  { name: 'neither follows the other', shown: false, record: {}, sent: add, after: true },
  { name: 'only the other person follows', shown: false, record: theirs, sent: update, after: true },
  { name: 'the user already follows, unknown to the screen', shown: false, record: mine, sent: undefined, after: true },
  { name: 'both already follow, unknown to the screen', shown: false, record: mutual, sent: undefined, after: true },
  { name: 'both follow each other', shown: true, record: mutual, sent: update, after: false },
  { name: 'only the user follows', shown: true, record: mine, sent: remove, after: false },
  {
    name: 'the user no longer follows, unknown to the screen',
    shown: true,
    record: theirs,
    sent: undefined,
    after: false,
  },
])('Follow.press() sends the right request if $name', async ({ shown, record, sent, after }) => {
  server.answers['/api/care/get'] = record
  const follow = new Follow()
  follow.isCare = shown
  await follow.press('peer')
  expect([follow.isCare, server.asked[1]]).toEqual([after, sent])
})

test('Follow.press(): a failed request leaves the button unchanged', async () => {
  server.answers['/api/care/get'] = {}
  server.answers['/api/care/add'] = Object.assign(new Error('no'), { code: 400 })
  const follow = new Follow()
  await follow.press('peer')
  expect(follow.isCare).toBe(false)
})

test('Follow.press(): a reload of the page during the request does not turn the button back', async () => {
  const follow = new Follow()
  server.answers['/api/care/get'] = {}
  server.answer('/api/care/add', () => {
    follow.isCare = true
    return {}
  })
  await follow.press('peer')
  expect(follow.isCare).toBe(true)
})
