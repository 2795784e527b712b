import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'
import { BackHandler, TextInput } from 'react-native'
import { router } from '#/core/router/router'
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
  for (const label of ['首页', '求职', '人脉', '消息', '个人', '招聘', 'IT協力'])
    expect(screen.queryAllByText(label)).toHaveLength(labels.includes(label) ? 1 : 0)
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
