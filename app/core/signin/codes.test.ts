import { CustomError } from '#/core/error/CustomError'
import { router } from '#/core/router/router'
import { error, nav, net } from '#/core/ServiceHub'
import { server } from '#/testing/server'
import { requestCode } from './codes'

const phone = '819012345678'
const seen: unknown[] = []
let shown = 'signIn'
beforeEach(() => {
  seen.length = 0
  shown = 'signIn'
  server.answers = { '/api/account/send': (sent: object) => void seen.push(sent) }
  jest.spyOn(router, 'currentScene').mockImplementation(() => shown)
  jest.spyOn(nav, 'go').mockImplementation(async (...call) => void seen.push(call))
  jest.spyOn(error, 'perform').mockImplementation(async failure => void seen.push(failure))
})

test.each([
  ['signin', { phone, loginCode: 'L' }, { condition: { mod: 'signin', phone }, loginCode: 'L' }],
  ['signin', {}, { condition: { mod: 'signup', phone } }],
  ['signup', { phone }, { condition: { mod: 'signup', phone } }],
] as const)('requestCode() from the %s form with the account %j sends the right code', async (mod, account, sent) => {
  server.answers['/api/user/get'] = account
  await Promise.all([requestCode(phone, mod), requestCode(phone, mod)])
  expect(seen).toEqual([sent, ['sms', { phone, mod }]])
})

test('requestCode() does not open the code screen after the user has left the form', async () => {
  const asked = requestCode(phone, 'signin')
  shown = 'homePage'
  await asked
  expect(seen).toHaveLength(1)
})

test('requestCode() works with an expired session, and shows other failures', async () => {
  const refuse = () => (net.cookie ? new CustomError(401) : {})
  server.answers['/api/user/get'] = refuse
  net.cookie = 'ended'
  await requestCode(phone, 'signin')
  expect(seen).toHaveLength(2)
  server.answers['/api/user/get'] = new CustomError(500)
  await requestCode(phone, 'signin')
  expect(seen.slice(2)).toEqual([new CustomError(500)])
})
