import { router } from '#/core/router/router'
import { net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { Nav } from './Nav'

jest.mock('#/core/router/router', () => {
  const stack = [{ name: 'personGroup', params: {} }]
  const push = (name: string, params: object) => void stack.push({ name, params })
  return {
    router: {
      open: push,
      openLoosely: push,
      back: (count = 1) => void stack.splice(-count),
      currentScene: () => stack.at(-1)?.name,
      routes: () => stack,
      reset() {},
    },
  }
})

const names = () => router.routes().map(route => route.name)
const settled = async <T>(promise: Promise<T>) => {
  const pending = Symbol('pending')
  // The guards take a few turns; what has not settled after them waits for good.
  for (let turn = 0; turn < 20; turn++) await null
  return Promise.race([promise, pending]).then(value => (value === pending ? 'pending' : value))
}

let replies: Record<string, unknown> = {}
let asked: string[] = []
/** Which button a question is answered with. */
let button = 0
const shown: string[] = []

beforeEach(() => {
  jest.useFakeTimers()
  router.routes().length = 1
  replies = {}
  asked = []
  shown.length = 0
  net.cookie = undefined
  appModel.user = { setting: { identity: 'jobhunt' } }
  jest.spyOn(net, 'get').mockImplementation(async path => {
    asked.push(path)
    const reply = replies[path]
    if (reply instanceof Error) throw reply
    return reply as never
  })
  jest.spyOn(toast, 'show').mockImplementation(text => void shown.push(String(text)))
  jest.spyOn(toast, 'confirm').mockImplementation((_title, message, _buttons, answer) => {
    shown.push(message)
    answer?.(button)
  })
})
afterEach(() => {
  jest.runAllTimers()
  jest.restoreAllMocks()
})

test('a screen answers its opener once, however often it is pressed', async () => {
  const region = Nav.go('region')
  await settled(region)
  Nav.ok('81')
  Nav.ok('86')
  expect(await region).toBe('81')
  expect(names()).toEqual(['personGroup'])
})

test('an answer for a screen further down closes those above it without one', async () => {
  const first = Nav.go('line')
  await settled(first)
  const second = Nav.go('station')
  await settled(second)
  Nav.ok({}, 2)
  expect(await settled(first)).toEqual({})
  expect(await settled(second)).toBe('pending')
  expect(names()).toEqual(['personGroup'])
})

test('the scene that is shown already is not opened again', async () => {
  await settled(Nav.go('region'))
  expect(await settled(Nav.go('region'))).toBe('pending')
  expect(names()).toEqual(['personGroup', 'region'])
})

const gone = { valid: 0 }
test.each([
  ['itPosition', { id: 'p' }, { '/api/position/get': gone }, 0, '该用户已注销', undefined, ['personGroup']],
  ['itPosition', { id: 'p' }, { '/api/position/get': {} }, 0, '注册', undefined, ['personGroup']],
  ['itPosition', { id: 'p' }, { '/api/position/get': {} }, 1, '注册', 'pending', ['personGroup', 'account']],
  ['jobSummary', { positionId: 'p' }, { '/api/position/get': gone }, 0, '该用户已注销', undefined, ['personGroup']],
  ['friendDetail', { id: 'u' }, { '/api/user/get': {} }, 0, undefined, 'pending', ['personGroup', 'friendDetail']],
  ['publishTalent', {}, { '/api/user/checkCanPublish': { remind: '请等待' } }, 0, '请等待', undefined, ['personGroup']],
  [
    'publishTalent',
    {},
    { '/api/user/checkCanPublish': { remind: '请先认证', toPage: 'certificate' } },
    1,
    '请先认证',
    'pending',
    ['personGroup', 'certificate'],
  ],
  ['publishTalent', { id: 't' }, {}, 0, undefined, 'pending', ['personGroup', 'publishTalent']],
] as const)('%s %j with %j', async (key, params, answers, pressed, words, result, stack) => {
  replies = answers
  button = pressed
  expect(await settled(Nav.go(key, params))).toEqual(result)
  expect(shown.join()).toContain(words ?? '')
  expect(names()).toEqual(stack)
})

test('a recruiter opens an IT case without any question', async () => {
  appModel.user.setting = { identity: 'recruit' }
  await settled(Nav.go('itPosition', { id: 'p' }))
  expect([asked, names()]).toEqual([[], ['personGroup', 'itPosition']])
})

test('a guard whose request fails stops the way without an answer', async () => {
  replies = { '/api/position/get': new Error('no reply') }
  expect(await settled(Nav.go('jobSummary', { positionId: 'p' }))).toBeUndefined()
  expect(names()).toEqual(['personGroup'])
})
