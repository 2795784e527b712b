import { act, fireEvent, render, screen as shown } from '@testing-library/react-native'
import { observable } from 'mobx'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { ask } from '#/core/feedback/ask'
import { router } from '#/core/router/router'
import { mountedScreens } from '#/core/screen/mountedScreens'
import { screen } from '#/core/screen/screen'
import { Router } from '#/shell/Router'
import { acceptsPresses } from '#/testing/acceptsPresses'
import { flushPromises } from '#/testing/flushPromises'
import { guardUnsavedChanges } from './leaveGuard'

jest.mock('#/core/feedback/ask')
const mockForm = () => Form
jest.mock('#/scenes/home/scenes', () => ({ homeScenes: { homePage: { load: async () => () => null } } }))
jest.mock('#/scenes/person/scenes', () => ({ personScenes: { permissions: { load: async () => mockForm() } } }))

const form = observable({ text: '' })
const Form = screen({
  name: 'Form',
  model: class {
    readonly exit = guardUnsavedChanges(() => form.text)
  },
  draw: () => <ScreenHeader />,
})

const step = (work: () => unknown) =>
  act(async () => {
    work()
    await flushPromises()
  })
const swipes = () =>
  shown.container.queryAll(({ props }) => props.screenId?.startsWith('permissions'))[0]?.props.gestureEnabled

test('guardUnsavedChanges() disables the back swipe of a changed form, and asks before it closes', async () => {
  await render(<Router kind="homepage" onBack={() => false} />)
  await step(() => router.open('permissions'))
  await acceptsPresses()
  const seen = [swipes()]
  await step(() => (form.text = 'new'))
  seen.push(swipes())
  jest.mocked(ask).mockResolvedValue(false)
  await step(() => fireEvent.press(shown.getByLabelText('返回')))
  await step(() => mountedScreens.get('permissions')?.exit?.leave())
  expect([jest.mocked(ask).mock.calls.length, router.currentScene()]).toEqual([2, 'permissions'])
  await step(() => (form.text = ''))
  seen.push(swipes())
  expect(seen).toEqual([undefined, false, true])
  await step(() => fireEvent.press(shown.getByLabelText('返回')))
  expect([jest.mocked(ask).mock.calls.length, router.currentScene()]).toEqual([2, 'homePage'])
})

test('a form that was closed while it asked about unsaved changes closes no other screen', async () => {
  form.text = ''
  await render(<Router kind="homepage" onBack={() => false} />)
  await step(() => router.open('region'))
  await step(() => router.open('permissions'))
  await step(() => (form.text = 'new'))
  jest.mocked(ask).mockImplementation(async () => {
    router.back()
    return true
  })
  await step(() => mountedScreens.get('permissions')?.exit?.leave())
  expect(router.currentScene()).toBe('region')
})
