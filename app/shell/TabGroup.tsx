import { useEffect } from 'react'
import { Log } from '#/core/log/Log'
import { type GroupKey, type TabKey, tabGroups } from '#/core/router/tabs'
import { mountedScreens } from '#/core/screen/mountedScreens'
import { whenIdle } from '#/core/utils/startPhases'
import { createTabs } from '#/platform/navigators'
import { scenes } from '#/scenes/scenes'
import { sceneScreen } from './sceneScreens'
import { TabBar } from './TabBar'

const Tabs = createTabs()

/** Preloads the other tabs in idle time. Failed ones load again when they are opened. */
const getReady = async (group: GroupKey) => {
  for (const { key } of tabGroups[group].tabs) await scenes[key].load().catch(Log.debug)
}

const tabGroup = (group: GroupKey) => {
  let shown: TabKey | undefined
  const show = (key: TabKey) => {
    const isEntered = shown !== key
    shown = key
    mountedScreens.get(key)?.refresh?.(isEntered)
  }
  return () => {
    useEffect(() => whenIdle(() => getReady(group)), [])
    return (
      <Tabs.Navigator
        screenOptions={{ headerShown: false }}
        tabBar={({ state, navigation }) => (
          // Merges the params, so that a tab keeps its noted state.
          <TabBar
            group={group}
            shown={state.index}
            open={key => navigation.navigate(key, undefined, { merge: true })}
          />
        )}
      >
        {tabGroups[group].tabs.map(({ key }) => (
          <Tabs.Screen
            key={key}
            name={key}
            getComponent={() => sceneScreen(key)}
            listeners={{ focus: () => show(key) }}
          />
        ))}
      </Tabs.Navigator>
    )
  }
}

/** The two tab groups with their tab bars. */
export const groupScreens = { personGroup: tabGroup('personGroup'), corpGroup: tabGroup('corpGroup') }
