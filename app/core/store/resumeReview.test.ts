import { net } from '#/core/ServiceHub'
import { server } from '#/testing/server'
import { appModel } from './AppModel'

const seeker = { _id: 'me', setting: { identity: 'jobhunt' } } as const

test.each([
  ['also counts if the record of the user was saved meanwhile', { ...seeker, name: '林' }, false],
  ['does not count for another user who has signed in meanwhile', { ...seeker, _id: 'other' }, true],
])('checkUserReviewStatus(): a refused resume %s', async (_, then, passes) => {
  server.answers['/api/user/getReviewUserStatus'] = { result: false }
  net.cookie = 'light.sid=1'
  appModel.user = { ...seeker }
  const asked = appModel.checkUserReviewStatus()
  appModel.user = then
  expect([await asked, appModel.user.reviewResult !== false]).toEqual([passes, passes])
})
