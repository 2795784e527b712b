import { type ReactElement, useEffect } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { navigation, router } from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'
import { groupKeys, groupOf, tabGroups } from '#/core/router/tabs'
import { Color } from '#/core/theme'
import { createStack, NavigationContainer } from '#/platform/navigators'
import { os } from '#/platform/os'
import { phone } from '#/platform/phone'
import { scenes } from '#/scenes/scenes'
import { sceneScreen } from './sceneScreens'
import { groupScreens } from './TabGroup'

const Stack = createStack()

const stackKeys = (Object.keys(scenes) as SceneKey[]).filter(key => !groupOf(key))

const firstOf = (kind: string) =>
  groupKeys.find(group => tabGroups[group].first === kind) ??
  stackKeys.find(key => scenes[key].first === kind) ??
  'main'

/** Android's own bar lies over the lower end of the window: scenes end above it, as the tab bars do by themselves. */
const AboveBar = ({ children }: { children: ReactElement }) => {
  const { bottom } = useSafeAreaInsets()
  return <View style={{ flex: 1, backgroundColor: Color.white, paddingBottom: bottom }}>{children}</View>
}
const sceneLayout = ({ children }: { children: ReactElement }) =>
  os === 'android' ? <AboveBar>{children}</AboveBar> : children

// From iOS 26 on a swipe would close a page from anywhere, and so with each handle that is pulled to the right.
const screenOptions = { headerShown: false, fullScreenGestureEnabled: false }

/** What led to the tabs is done with, though it may lie below them: Android's button leaves the app there. */
const tabOptions = { gestureEnabled: false }

interface Props {
  /** Decides which scene shows first. */
  kind: string
  /** Hears Android's back button first; true claims the press. */
  onBack: () => boolean
}

/** Every scene on one stack, the two tab groups among them. */
export const Router = ({ kind, onBack }: Props) => {
  // Mounted after the container, whose own listener would lead from any tab to the first one: the last one hears first.
  useEffect(() => {
    const listener = phone.onBack(() => onBack() || router.stepBack())
    return () => listener.remove()
  }, [onBack])

  return (
    <NavigationContainer ref={navigation}>
      <Stack.Navigator initialRouteName={firstOf(kind)} screenOptions={screenOptions}>
        {groupKeys.map(group => (
          <Stack.Screen key={group} name={group} getComponent={() => groupScreens[group]} options={tabOptions} />
        ))}
        <Stack.Group screenLayout={sceneLayout}>
          {stackKeys.map(key => (
            <Stack.Screen key={key} name={key} getComponent={() => sceneScreen(key)} />
          ))}
        </Stack.Group>
      </Stack.Navigator>
    </NavigationContainer>
  )
}
