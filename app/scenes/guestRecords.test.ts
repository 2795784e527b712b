/** A guest's job wishes and subscriptions stay on the device. */
import { localTableData } from '#/core/ServiceHub'
import { session } from '#/core/state/session'
import { appModel } from '#/core/store/AppModel'
import { signedInSeekerId, signedInUserId, signedInWithPhone } from '#/core/tool'
import { server } from '#/testing/server'
import { subscriptions } from './jobhunt/shared/subscriptions'
import { wishes } from './resume/shared/wishes'

test('a guest changes and removes job wishes and railway lines without requests to the server', async () => {
  appModel.user = { _id: 'guest', deviceId: 'device' }
  server.asked = []
  const wish = { industry: [], place: ['130001'], salary: { from: 20, to: 25 }, skill: [] }
  for (const position of ['0101', '0301', '1301']) await wishes.add({ ...wish, position }, false)
  const [first, second] = (await wishes.list()).map(({ _id = '' }) => _id)
  await wishes.change(second ?? '', { ...wish, position: '1702' })
  await wishes.remove(first ?? '')
  expect((await wishes.list()).map(({ position }) => position)).toEqual(['1702', '1301'])

  await subscriptions.add('130001', { line: ['11302', '11312'], station: ['2800101', '2800102'] })
  await subscriptions.remove({ line: ['11302'], station: ['2800102'] })
  const left = (await localTableData.list('chanel')).map(({ line, station }) => [line, station])
  expect(left).toEqual([
    ['11312', undefined],
    ['28001', '2800101'],
  ])
  expect(server.asked).toEqual([])
})

test.each([
  ['a guest whose phone still stores a user', undefined, '1', [undefined, undefined, false]],
  ['a user without a phone number', 'session', '', ['me', 'me', false]],
  ['a user with a phone number', 'session', '1', ['me', 'me', true]],
])('signedInUserId(), signedInSeekerId() and signedInWithPhone() for %s', (_, cookie, phone, expected) => {
  session.cookie = cookie
  appModel.user = { _id: 'me', phone, setting: { identity: 'jobhunt' } }
  expect([signedInUserId(), signedInSeekerId(), signedInWithPhone()]).toEqual(expected)
})
