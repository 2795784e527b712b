import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { saveMe } from './saveMe'

test('a group goes whole, and keeps what another phone, or the switch beside it, has changed', async () => {
  appModel.user = { _id: 'u1', name: '林悦', setting: { identity: 'jobhunt', sound: true } }
  let kept = { setting: { identity: 'jobhunt', sound: true, disturb: true, message: null } }
  server.answers['/api/user/get'] = () => kept
  server.answers['/api/user/update'] = ({ data }: { data: typeof kept }) => {
    kept = data
    return {}
  }
  await Promise.all([saveMe({ setting: { sound: false } }), saveMe({ setting: { job: 'itcase' } }, { waiting: false })])
  expect(kept.setting).toEqual({ identity: 'jobhunt', job: 'itcase', sound: false, disturb: true, message: null })
  const changed = { _id: 'u1', name: '林悦', setting: { identity: 'jobhunt', job: 'itcase', sound: false } }
  expect(appModel.user).toEqual(changed)
  await expect(saveMe({ name: '' }, { ask: () => Promise.reject(new Error()) })).rejects.toThrow()
  expect(appModel.user).toEqual(changed)
})

test('a change that waits for another one is not made to whoever signs in meanwhile', async () => {
  const changed: string[] = []
  const ask = async (id: string) => {
    changed.push(id)
    appModel.user = { _id: 'u2' }
  }
  await Promise.all([saveMe({ name: '林' }, { ask }), saveMe({ name: '悦' }, { ask })])
  expect([changed, appModel.user]).toEqual([['u1'], { _id: 'u2' }])
})
