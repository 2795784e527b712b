import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { fetchOwnUser } from './fetchOwnUser'

test('what a guest gets of a record is not taken for all that its owner has', async () => {
  appModel.user = { _id: 'me', phone: '819000000001' }
  server.answers['/api/user/get'] = { _id: 'me' }
  await expect(fetchOwnUser()).rejects.toMatchObject({ code: 401 })
  server.answers['/api/user/get'] = { _id: 'me', phone: '819000000001' }
  expect(await fetchOwnUser()).toMatchObject({ _id: 'me' })
})
