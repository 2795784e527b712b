import AsyncStorage from '@react-native-async-storage/async-storage'
import { CustomError } from '#/core/error/CustomError'
import { router } from '#/core/router/router'
import { error, localTableData, nav, net } from '#/core/ServiceHub'
import type { UserRecord } from '#/core/state/UserRecord'
import { appModel } from '#/core/store/AppModel'
import { storage } from '#/platform/storage'
import { server } from '#/testing/server'
import { MainModel } from './MainModel'

jest.mock('#/platform/os', () => ({ os: 'android', apiLevel: 34 }))

const seen: unknown[] = []
beforeEach(async () => {
  seen.length = 0
  server.answers = {}
  server.asked = []
  net.clear()
  appModel.user = { deviceId: 'device' }
  await storage.set('$agreepolicy', 'agree')
  jest.spyOn(router, 'reset').mockImplementation((...[scene]) => void seen.push(scene))
  jest.spyOn(nav, 'go').mockImplementation(async scene => void seen.push(scene))
  jest.spyOn(error, 'perform').mockImplementation(async failure => void seen.push(failure))
})

test('MainModel: on Android, the choice of an identity waits for the consent to the terms', async () => {
  await storage.remove('$agreepolicy')
  const model = new MainModel()
  await model.fetch()
  model.onExitApp()
  await model.onJobhuntPress()
  expect([model.shwoCM, seen, appModel.user.setting]).toEqual([true, [], undefined])
  await model.onAgree()
  await model.onJobhuntPress()
  expect([model.shwoCM, seen]).toEqual([false, ['personGroup']])
})

test('MainModel: a double tap stores the identity of a guest once', async () => {
  await localTableData.add('hope', { position: 'a' })
  const model = new MainModel()
  await Promise.all([model.onJobhuntPress(), model.onJobhuntPress()])
  const chosen = { setting: { identity: 'jobhunt' }, deviceId: 'device', active: true }
  expect(await localTableData.getAll()).toMatchObject({ user: [chosen], hope: [], chanel: [] })
  expect([seen, server.asked]).toEqual([['personGroup'], []])
})

test('MainModel reports a full device, and continues anyway', async () => {
  const full = new Error('database or disk is full')
  jest.mocked(AsyncStorage.multiSet).mockRejectedValueOnce(full).mockRejectedValueOnce(full)
  await new MainModel().onJobhuntPress()
  expect(seen).toContainEqual(new Error('无法保存到手机，请清理存储空间后重试'))
  expect(seen.at(-1)).toBe('personGroup')
})

const recruiter: UserRecord = { _id: 'me', phone: '81', card: { company: 'c' } }
test.each<[string, 'onJobhuntPress' | 'onRecruitPress', UserRecord | undefined, unknown[]]>([
  ['a seeker without a name', 'onJobhuntPress', { phone: '81' }, ['CRegister']],
  ['a seeker with a name', 'onJobhuntPress', { phone: '81', name: 'A' }, ['personGroup']],
  ['a recruiter with a company', 'onRecruitPress', recruiter, ['corpGroup']],
  ['a recruiter without a company', 'onRecruitPress', { phone: '81' }, ['cardV2']],
  ['a guest who wants to recruit', 'onRecruitPress', undefined, ['account']],
])('MainModel opens the next screen for %s', async (_, press, user, expected) => {
  if (user) Object.assign(net, { cookie: '1', csrftoken: '2' })
  appModel.user = user ?? {}
  server.answers['/api/user/get'] = user
  await new MainModel()[press]()
  expect(seen).toEqual(expected)
  expect(server.asked).toEqual(user === recruiter ? ['GET /api/user/get', 'PUT /api/user/update'] : [])
})

test('MainModel stays open if the server refuses the identity of a recruiter', async () => {
  Object.assign(net, { cookie: '1', csrftoken: '2' })
  server.answers['/api/user/update'] = new CustomError(500)
  appModel.user = recruiter
  await new MainModel().onRecruitPress()
  expect(seen).toEqual([new CustomError(500)])
})
