import { net } from '#/core/ServiceHub'
import { server } from '#/testing/server'
import { appModel } from './AppModel'

const seeker = { _id: 'me', setting: { identity: 'jobhunt' } } as const

test.each([
  ['holds for a record that was saved meanwhile', { ...seeker, name: '林' }, false],
  ['is none for somebody else', { ...seeker, _id: 'other' }, true],
])('a refused resume %s', async (_, then, passes) => {
  server.answers['/api/user/getReviewUserStatus'] = { result: false }
  net.cookie = 'light.sid=1'
  appModel.user = { ...seeker }
  const asked = appModel.checkUserReviewStatus()
  appModel.user = then
  expect([await asked, appModel.user.reviewResult !== false]).toEqual([passes, passes])
})
