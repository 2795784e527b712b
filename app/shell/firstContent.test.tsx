import { StackActions } from '@react-navigation/native'
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { useEffect } from 'react'
import { Text } from 'react-native'
import { navigation } from '#/core/router/router'
import { contentRendered, screenAwaits } from '#/core/utils/startPhases'
import { createStack, NavigationContainer } from '#/platform/navigators.web'
import { scenes } from '#/scenes/scenes'
import { flushPromises } from '#/testing/flushPromises'
import { comingPage, pageContent } from './firstContent'
import { TabBar } from './TabBar'

jest.mock('#/platform/focus.web', () => ({ resumeFocus() {} }))

const Stack = createStack(pageContent)

const Silent = () => {
  useEffect(() => screenAwaits(new Promise(() => {})), [])
  return null
}

test('TabBar waits for the code of the next tab, but not for the content of the former one', async () => {
  jest.spyOn(scenes.personProfile, 'load').mockReturnValue(new Promise(() => {}))
  const isRevealed = jest.fn()
  const open = () => void contentRendered().then(isRevealed)
  await render(<TabBar group="personGroup" shown={0} open={open} />)
  screenAwaits(new Promise(() => {}))
  for (const tab of ['个人', '首页']) {
    await fireEvent.press(screen.getByRole('tab', { name: tab }))
    await act(flushPromises)
    expect(isRevealed).toHaveBeenCalledTimes(tab === '首页' ? 1 : 0)
  }
})

test('a page that was left while it was loading does not delay the next page', async () => {
  await render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="list" getComponent={() => () => null} />
        <Stack.Screen name="silent" getComponent={() => Silent} />
        <Stack.Screen name="quick" getComponent={() => () => <Text>quick</Text>} />
      </Stack.Navigator>
    </NavigationContainer>,
  )
  await act(() => navigation.dispatch(StackActions.push('silent')))
  expect(comingPage.get()).toMatch('silent')
  await act(() => navigation.goBack())
  expect(comingPage.get()).toBeUndefined()
  await act(() => navigation.dispatch(StackActions.push('quick')))
  await act(flushPromises)
  expect(screen.getByText('quick')).toBeVisible()
})
