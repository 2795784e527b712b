import type { PageRequest } from '#/core/nav/PageRequest'
import { router } from '#/core/router/router'
import { emitter, error, helper, im, nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { storage } from '#/platform/storage'
import type { ServerUser } from '#contract'
import { jump } from './jump'

jest.spyOn(router, 'reset').mockReturnValue()
jest.spyOn(emitter, 'emit').mockReturnValue()
jest.spyOn(error, 'perform').mockResolvedValue()
jest.mock('#/core/nav/banner')
jest.spyOn(im, 'init').mockResolvedValue()
jest.spyOn(nav, 'go').mockResolvedValue(undefined)
jest.spyOn(nav, 'ok').mockReturnValue()
jest.spyOn(appModel, 'checkBasicInfo')
for (const step of ['save', 'getBadge', 'initBadge', 'initInforBadge'] as const)
  jest.spyOn(appModel, step).mockResolvedValue(undefined)

const user = { _id: 'a' } as ServerUser
const next = (scene?: string) => jest.mocked(appModel.checkBasicInfo).mockResolvedValue(scene as never)
const below = (params?: object) =>
  jest.spyOn(router, 'routes').mockReturnValue([
    { key: '1', name: 'jobSummary' },
    { key: '2', name: 'account', params },
    { key: '3', name: 'sms' },
  ])

/** What the road did, in words. */
const ways = () => [
  ...jest.mocked(router.reset).mock.calls.map(([scene]) => `reset ${scene}`),
  ...jest.mocked(nav.go).mock.calls.map(([scene, params]) => `go ${scene} ${Object.values(params ?? {})}`),
  ...jest.mocked(nav.ok).mock.calls.map(([, depth]) => `ok ${depth}`),
  ...jest.mocked(helper.onBannerPress).mock.calls.map(([page]) => `page ${page.title}`),
]

const banner: PageRequest = {
  banner: 'b',
  push: 'p',
  options: { banner: { b: { url: '/b', title: 'B' } }, push: { p: { url: '/p' } } },
}
const push: PageRequest = { push: 'p', options: { push: { p: { url: '/p', webviewTitle: 'P', param: { a: 1 } } } } }
const nowhere: PageRequest = { directlyTo: { toPage: 'friends' }, require: [{ toPage: 'resume' }] }

beforeEach(() => {
  jest.clearAllMocks()
  below()
  appModel.user = { setting: { identity: 'jobhunt' } }
  appModel.webviewToPage = undefined
})

test.each([
  ['recruit', {}, 'reset corpGroup'],
  ['cardV2', {}, 'reset cardV2'],
  ['main', {}, 'reset main'],
  ['homepage', {}, 'reset personGroup'],
  [undefined, {}, 'reset personGroup'],
  ['CRegister', {}, 'go CRegister signup'],
  ['itBasicInformation', {}, 'go itBasicInformation perfectResume'],
  ['webviewBasic', {}, 'go CRegister webviewToPage'],
  ['itResume', {}, 'go itResume webviewToPage'],
  ['webview', { request: banner }, 'reset personGroup, page B'],
  ['webview', { request: push }, 'reset personGroup, page P'],
  ['webview', { request: nowhere }, 'reset personGroup'],
  ['webview', { request: { banner: 'gone' } }, 'reset personGroup'],
  ['homepage', { road: 'signup', opener: { _done() {} } }, 'ok 2'],
  ['webview', { road: 'signup', opener: { _done() {} }, request: nowhere }, 'ok 2'],
  ['homepage', { road: 'signin', opener: { _done() {} } }, 'reset personGroup'],
] as const)('%s %j leads to: %s', async (scene, given: Given, way) => {
  next(scene)
  below(given.opener)
  appModel.webviewToPage = given.request
  await jump(user, given.road)
  expect(ways().join(', ')).toBe(way)
  const isNews = !['recruit', 'cardV2', 'main'].includes(scene ?? '')
  expect(jest.mocked(emitter.emit).mock.calls).toEqual(isNews ? [['loginPerfect']] : [])
})
interface Given {
  road?: 'signin' | 'signup'
  opener?: object
  request?: PageRequest
}

describe('whose session ended over [tabs, form, signIn, sms]', () => {
  const back = jest.spyOn(router, 'back').mockReturnValue()
  const keepShown = jest.spyOn(router, 'keepShown').mockReturnValue()
  const open = (...names: string[]) =>
    jest.spyOn(router, 'routes').mockReturnValue(names.map(name => ({ key: name, name })))
  beforeEach(() => {
    next('homepage')
    open('personGroup', 'publishInformation', 'signIn', 'sms')
    appModel.user = { _id: 'a' }
  })

  test('goes back to the form at once, also where the way on would fail', async () => {
    next('main')
    await jump(user, 'signin')
    expect([back.mock.calls, ways()]).toEqual([[[2]], []])
  })

  test('is there already after going back meanwhile', async () => {
    jest.mocked(appModel.save).mockImplementationOnce(async () => void open('personGroup', 'publishInformation'))
    await jump(user, 'signin')
    expect([back.mock.calls, ways()]).toEqual([[], []])
  })

  test('goes back to the card with which a recruiter begins', async () => {
    open('cardV2', 'signIn', 'sms')
    await jump(user, 'signin')
    expect([back.mock.calls, ways()]).toEqual([[[2]], []])
  })

  test('finds the tabs anew where nothing lay above them', async () => {
    open('personGroup', 'signIn', 'sms')
    await jump(user, 'signin')
    expect([back.mock.calls, ways()]).toEqual([[], ['reset personGroup']])
  })

  test('leaves nothing of it to somebody else who signs in there', async () => {
    appModel.user = { _id: 'b' }
    await jump(user, 'signin')
    expect([keepShown.mock.calls.length, back.mock.calls, ways()]).toEqual([1, [], ['reset personGroup']])
  })
})

test('a page opened by a notice is told which notice it was', async () => {
  next('webview')
  appModel.webviewToPage = push
  await jump(user)
  expect(helper.onBannerPress).toHaveBeenCalledWith(expect.objectContaining({ webViewParam: { a: 1, pushId: 'p' } }))
})

test('an unread count that fails is told, and the person goes on', async () => {
  next('homepage')
  const failure = new Error('no count')
  jest.mocked(appModel.getBadge).mockRejectedValueOnce(failure)
  await jump(user, 'signin')
  expect(error.perform).toHaveBeenCalledWith(failure)
  expect(im.init).toHaveBeenCalled()
  expect(ways()).toEqual(['reset personGroup'])
})

test('nothing of an earlier person is left to the next one, who finds all of their own', async () => {
  next('homepage')
  const own = { '$unread-a': '{}', '$common-a': '[]', 'a-$msg-x': '[]' }
  const others = { '$unread-b': '{}', '$btbCommon-b': '[]', 'b-$msg-a': '[]', 'b-$msg-a-7': '[]' }
  for (const [key, text] of Object.entries({ ...own, ...others, $cUserPositionRecommendSwitch: 'false' }))
    await storage.set(key, text)
  appModel.user = { _id: 'b' }
  await jump(user, 'signin')
  expect([...(await storage.keys())].sort()).toEqual(Object.keys(own).sort())
})
