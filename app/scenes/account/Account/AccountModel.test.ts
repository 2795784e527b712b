import { CustomError } from '#/core/error/CustomError'
import { error } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { AccountModel } from './AccountModel'

test.each([
  ['a user who was here before', { phone: '81' }, {}, []],
  ['a new user', {}, {}, ['GET /api/account/get']],
  ['a new user whose request for an account fails', {}, new CustomError(500), ['GET /api/account/get']],
])('AccountModel shows the sign-in form to %s', async (_, user, answer, asked) => {
  const told = jest.spyOn(error, 'perform').mockResolvedValue()
  appModel.user = user
  server.answers['/api/account/get'] = answer
  server.asked = []
  const model = new AccountModel()
  await model.getUser()
  expect([model.kind, server.asked]).toEqual(['signIn', asked])
  expect(told.mock.calls).toEqual(answer instanceof Error ? [[answer]] : [])
})
