import { emitter, localTableData, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { PersonStartModel } from './PersonStartModel'

const went: unknown[] = []
beforeEach(async () => {
  jest.restoreAllMocks()
  went.length = 0
  server.asked = []
  net.cookie = undefined
  jest.spyOn(nav, 'go').mockImplementation(async (...scene) => void went.push(scene))
  jest.spyOn(emitter, 'emit').mockImplementation((...event) => void went.push(event.join()))
  await localTableData.clearAll()
  appModel.user = { deviceId: 'd', setting: { identity: 'jobhunt' } }
})
const there = ['reloadJobhuntList', ['personJobHunt', { kind: 'itcase' }], 'jobhuntKind,itcase']
const guest = async () => (await localTableData.get('user', { condition: { deviceId: 'd' } }))?.setting

test('PersonStartModel stores the choice of IT cases of a guest on the device', async () => {
  await new PersonStartModel().onITCasePress()
  expect(await guest()).toEqual({ identity: 'jobhunt', job: 'itcase' })
  await localTableData.update('user', {
    condition: { deviceId: 'd' },
    data: { setting: { identity: 'jobhunt', job: 'arbeit' } },
  })
  await new PersonStartModel().onITCasePress()
  expect([await guest(), (await localTableData.list('user')).length]).toEqual([
    { identity: 'jobhunt', job: 'itcase' },
    1,
  ])
  expect([went, server.asked]).toEqual([[...there, ...there], []])
})

test('PersonStartModel saves the choice of IT cases on the server, and stays open after a failure', async () => {
  Object.assign(appModel.user, { _id: 'me' })
  net.cookie = 'light.sid=x'
  server.answers['/api/user/update'] = new Error('no line')
  const model = new PersonStartModel()
  await model.onITCasePress()
  expect(went).toEqual([])
  server.answers['/api/user/update'] = {}
  await model.onITCasePress()
  expect([went, appModel.user.setting?.job]).toEqual([there, 'itcase'])
})
