import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'
import { BackHandler, TextInput } from 'react-native'
import { router } from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'
import type { TabPress } from '#/core/router/tabPress'
import { appModel } from '#/core/store/AppModel'
import { scenes } from '#/scenes/scenes'
import { server } from '#/testing/server'
import { Router } from './Router'

jest.mock('#/scenes/home/scenes', () => ({ homeScenes: { homePage: { load: async () => () => null } } }))

const press = jest.fn((tab: TabPress) => tab.open())
const onBack = jest.fn(() => false)
const open = (kind: string) => render(<Router kind={kind} onBack={onBack} />)

beforeEach(() => {
  appModel.onPersonTabPress = press
  appModel.badge = 0
  appModel.user = { _id: 'me' }
})

test.each([
  ['homepage', 'homePage', ['首页', '求职', '人脉', '消息', '个人']],
  ['recruit', 'corpRecruit', ['招聘', 'IT協力', '消息', '个人']],
  ['CRegister', 'CRegister', []],
  ['cardV2', 'cardV2', []],
  ['corp', 'corp', []],
  ['versionError', 'versionError', []],
  ['main', 'main', []],
])('a start that ends with %s shows %s first', async (kind, scene, labels) => {
  await open(kind)
  expect(router.currentScene()).toBe(scene)
  for (const label of ['首页', '求职', '人脉', '消息', '个人', '招聘', 'IT協力']) {
    expect(screen.queryAllByText(label)).toHaveLength(labels.includes(label) ? 1 : 0)
  }
})

test('a tab opens only when whoever handles the press opens it', async () => {
  await open('homepage')
  press.mockImplementationOnce(() => {})
  await fireEvent.press(screen.getByText('个人'))
  expect(router.currentScene()).toBe('homePage')
  await fireEvent.press(screen.getByText('个人'))
  expect(router.currentScene()).toBe('personProfile')
})

test('the message tab is marked while something is unread', async () => {
  await open('homepage')
  const dots = async (badge: number) => {
    await act(() => {
      appModel.badge = badge
    })
    return screen.queryAllByTestId('dot-message').length > 0
  }
  expect([await dots(0), await dots(3), await dots(0)]).toEqual([false, true, false])
})

test('screens open above the tabs and lead back to them, also to another tab', async () => {
  await open('homepage')
  const names = () => router.routes().map(route => route.name)
  await act(() => router.open('chat', { user: { _id: '1' } }))
  expect(names()).toEqual(['personGroup', 'chat'])
  await act(() => router.backTo('personMessage'))
  expect([names(), router.currentScene()]).toEqual([['personGroup'], 'personMessage'])
  await act(() => router.reset('corpGroup'))
  expect([names(), router.currentScene()]).toEqual([['corpGroup'], 'corpRecruit'])
})

const lie = (key: SceneKey, id: string) => act(() => router.openLoosely(key, { id }))
const at = (place: number) => router.routes()[place]?.key ?? ''
const four = 'personGroup region:a permissions:b developer:c'

/** Screens on the stack afterwards; * marks recreated ones. */
test.each<[string, () => unknown, string]>([
  ['a tab below opens', () => router.open('personMessage'), 'personMessage'],
  ['a tab of the other side opens', () => router.open('corpRecruit'), `${four} corpRecruit*`],
  ['a second one of a kind opens', () => router.openLoosely('region', { id: 'd' }), `${four} region:d*`],
  ['two close', () => router.back(2), 'personGroup region:a'],
  ['one takes the place of another', () => router.replace('region'), 'personGroup region:a permissions:b region*'],
  ['the person goes back to one', () => router.backTo('region'), 'personGroup region:a'],
  ['the person goes back to none that is there', () => router.backTo('location'), four],
  ['one in the middle closes', () => router.close(at(2)), 'personGroup region:a developer:c'],
  ['one in the middle is noted', () => router.note(at(1), { id: 'e' }), four.replace(':a', ':e')],
  ['some are kept', () => router.keep(router.routes().slice(0, 3)), 'personGroup region:a permissions:b'],
  ['some are made anew', () => router.keep(router.routes().slice(0, 2), 'anew'), 'personGroup* region:a*'],
  ['the tabs are made anew', () => router.keep(router.routes().slice(0, 1), 'anew'), 'personProfile*'],
])('no other screen is lost where %s', async (_, step, expected) => {
  for (const key of ['region', 'permissions', 'developer'] as const) {
    jest.spyOn(scenes[key], 'load').mockResolvedValue(() => null)
  }
  await open('homepage')
  await act(() => router.open('personProfile'))
  await lie('region', 'a')
  await lie('permissions', 'b')
  await lie('developer', 'c')
  const before = router.routes().map(({ key }) => key)
  await act(() => void step())
  const stack = router.routes().map(({ key, name, params }, place, { length }) => {
    const shown = place === length - 1 ? router.currentScene() : name
    const id = params && 'id' in params ? `:${params.id}` : ''
    return `${shown}${id}${before.includes(key) ? '' : '*'}`
  })
  expect(stack.join(' ')).toBe(expected)
})

test('the back button asks the app first, then goes from any tab to the first one', async () => {
  const listeners = jest.spyOn(BackHandler, 'addEventListener')
  await open('homepage')
  const back = () => act(() => listeners.mock.calls.at(-1)?.[1](new Event('hardwareBackPress') as never))
  await fireEvent.press(screen.getByText('个人'))
  onBack.mockReturnValueOnce(true)
  await back()
  expect(router.currentScene()).toBe('personProfile')
  await back()
  expect(router.currentScene()).toBe('homePage')
  // An unhandled press leaves the app.
  expect(await back()).toBe(false)
})

const Form = () => {
  const [text, write] = useState('')
  return <TextInput accessibilityLabel="form" value={text} onChangeText={write} />
}

test('a screen that cannot be drawn is reported once, and leads back to what was being written below', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {})
  const reports: unknown[] = []
  server.answers['/api/systemLog/add'] = (report: unknown) => void reports.push(report)
  jest.spyOn(scenes.advantage, 'load').mockResolvedValue(Form)
  jest.spyOn(scenes.notice, 'load').mockResolvedValue(() => {
    throw new Error('odd')
  })
  await open('homepage')
  await act(() => router.open('advantage'))
  await fireEvent.changeText(await screen.findByLabelText('form'), 'my text')
  await act(() => router.open('notice'))
  await screen.findByText('页面显示出错了')
  await fireEvent.press(screen.getByText('重新加载'))
  await screen.findByText('页面显示出错了')
  await fireEvent.press(screen.getByLabelText('返回'))
  expect(router.currentScene()).toBe('advantage')
  screen.getByDisplayValue('my text')
  expect(reports).toHaveLength(1)
})
