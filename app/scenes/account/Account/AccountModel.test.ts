import { CustomError } from '#/core/error/CustomError'
import { server } from '#/core/net/fakeHttp'
import { error } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { AccountModel } from './AccountModel'

jest.mock('#/platform/http', () => require('#/core/net/fakeHttp'))
jest.mock('#/platform/device', () => ({ device: { uniqueId: async () => 'device' } }))

test.each([
  ['a person who was here before', { phone: '81' }, {}, []],
  ['a new one', {}, {}, ['GET /api/account/get']],
  ['a new one whom the server leaves alone', {}, new CustomError(500), ['GET /api/account/get']],
])('the form shows for %s', async (_, user, answer, asked) => {
  jest.spyOn(console, 'log').mockImplementation(() => {})
  const told = jest.spyOn(error, 'perform').mockResolvedValue()
  appModel.user = user
  server.answers['/api/account/get'] = answer
  server.asked = []
  const model = new AccountModel()
  await model.getUser()
  expect([model.kind, server.asked.filter(call => call.startsWith('GET'))]).toEqual(['signIn', asked])
  expect(told.mock.calls).toEqual(answer instanceof Error ? [[answer]] : [])
})
