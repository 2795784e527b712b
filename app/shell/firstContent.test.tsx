import { StackActions } from '@react-navigation/native'
import { act, render, screen } from '@testing-library/react-native'
import { useEffect } from 'react'
import { Text } from 'react-native'
import { navigation } from '#/core/router/router'
import { screenAwaits } from '#/core/utils/startPhases'
import { createStack, NavigationContainer } from '#/platform/navigators.web'
import { flushPromises } from '#/testing/flushPromises'
import { comingPage, pageContent } from './firstContent'

jest.mock('#/platform/focus.web', () => ({ resumeFocus() {} }))

const Stack = createStack(pageContent)

const Silent = () => {
  useEffect(() => screenAwaits(new Promise(() => {})), [])
  return null
}

test('a page that was left while it was loading does not delay the next one', async () => {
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
