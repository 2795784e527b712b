import { delay } from 'es-toolkit/promise/delay'
import { CustomError } from '#/core/error/CustomError'
import { router } from '#/core/router/router'
import { error, localTableData, nav, net } from '#/core/ServiceHub'
import { server } from '#/testing/server'
import { appModel } from './AppModel'

const seen: unknown[] = []
let shown = 'homePage'
beforeEach(async () => {
  seen.length = 0
  shown = 'homePage'
  net.cookie = net.csrftoken = '1'
  await localTableData.clearAll()
  jest.spyOn(router, 'currentScene').mockImplementation(() => shown)
  jest.spyOn(router, 'open').mockImplementation((...call) => void seen.push(call))
  jest.spyOn(nav, 'go').mockImplementation(async key => void seen.push(key))
  jest.spyOn(error, 'perform').mockImplementation(async failure => void seen.push(failure))
})

const opens = (kind: string) => [['personJobHunt', { kind }]]
const some = { _id: '1' }

test.each<[string, typeof server.answers, string | undefined, unknown[]]>([
  ['a job wish opens full-time jobs', { '/api/hope/get': some, '/api/chanel/get': some }, undefined, opens('employee')],
  [
    'a job wish opens full-time jobs, also if the request for subscriptions fails',
    { '/api/hope/get': some, '/api/chanel/get': new CustomError(404) },
    undefined,
    opens('employee'),
  ],
  ['a subscription opens hourly jobs', { '/api/chanel/get': some }, undefined, opens('arbeit')],
  ['the choice of IT cases opens these', {}, 'itcase', opens('itcase')],
  ['no choice yet first asks for a kind of job', {}, 'employee', ['person']],
  [
    'no connection opens, and shows the failure',
    { '/api/hope/get': new CustomError(999) },
    undefined,
    [['personJobHunt'], new CustomError(999)],
  ],
])('the job-hunt tab of a seeker with %s', async (_, answers, job, expected) => {
  server.answers = answers
  appModel.user = { _id: 'me', phone: '81', setting: { job: job as 'itcase' } }
  await appModel.checkEmployeeBasicInfo()
  expect(seen).toEqual(expected)
})

test('on a slow connection the job-hunt tab shows its last content', async () => {
  appModel.user = { _id: 'me', phone: '81' }
  server.answers = { '/api/hope/get': () => delay(600).then(() => some) }
  jest.mocked(router.open).mockImplementation((...call) => {
    seen.push(call)
    shown = 'personJobHunt'
  })
  await appModel.checkEmployeeBasicInfo()
  expect(seen).toEqual([['personJobHunt']])
})

test('the job-hunt tab of a guest opens the list that they have chosen, unless they have left', async () => {
  appModel.user = { deviceId: 'device' }
  await localTableData.add('chanel', { line: '11302', deviceId: 'device' })
  await appModel.checkEmployeeBasicInfo()
  const late = appModel.checkEmployeeBasicInfo()
  shown = 'companySummary'
  await late
  expect(seen).toEqual(opens('arbeit'))
})

test('a press on another tab cancels the opening of the job-hunt tab', async () => {
  appModel.user = { _id: 'me', phone: '81', name: '林' }
  server.answers = { '/api/hope/get': () => delay(20).then(() => some) }
  const press = (key: 'personJobHunt' | 'personMessage') =>
    appModel.onPersonTabPress({ key, open: () => void seen.push(key) })
  press('personJobHunt')
  press('personMessage')
  await delay(60)
  expect(seen).toEqual(['personMessage'])
})
