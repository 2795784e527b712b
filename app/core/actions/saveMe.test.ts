import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { saveMe } from './saveMe'

test('one entry of a group leaves the others alone; what the server refuses changes nothing here', async () => {
  appModel.user = { _id: 'u1', name: '林悦', setting: { identity: 'jobhunt', sound: true } }
  const sent: unknown[] = []
  server.answers['/api/user/update'] = (body: unknown) => {
    sent.push(body)
    return {}
  }
  await saveMe({ 'setting.sound': false, name: '林悦悦' })
  const changed = { _id: 'u1', name: '林悦悦', setting: { identity: 'jobhunt', sound: false } }
  expect(sent).toEqual([{ id: 'u1', data: { 'setting.sound': false, name: '林悦悦' } }])
  expect(appModel.user).toEqual(changed)
  await expect(saveMe({ name: '' }, { ask: () => Promise.reject(new Error()) })).rejects.toThrow()
  expect(appModel.user).toEqual(changed)
})
