import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { fetchOwnUser } from './fetchOwnUser'

test('fetchOwnUser() treats a record without the known phone number as a 401', async () => {
  appModel.user = { _id: 'me', phone: '819000000001' }
  server.answers['/api/user/get'] = { _id: 'me' }
  await expect(fetchOwnUser()).rejects.toMatchObject({ code: 401 })
  server.answers['/api/user/get'] = { _id: 'me', phone: '819000000001' }
  expect(await fetchOwnUser()).toMatchObject({ _id: 'me' })
})
