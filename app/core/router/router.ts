import { CommonActions, createNavigationContainerRef, type ParamListBase, StackActions } from '@react-navigation/native'
import { pickBy } from 'es-toolkit/object/pickBy'
import type { ParamsArgs, SceneKey } from './scenes'
import { type GroupKey, groupKeys, groupOf, tabGroups } from './tabs'

export const navigation = createNavigationContainerRef<ParamListBase>()

export interface Route {
  key: string
  name: string
  params?: object
  /** Of a tab group: its tabs, and which of them is open. */
  state?: { index?: number; routes: readonly { name: string; params?: object }[] }
}

const routes = (): Route[] => (navigation.isReady() && navigation.getRootState()?.routes) || []
const sceneNames = () => (navigation.isReady() && navigation.getRootState()?.routeNames) || []
const isOnStack = (name: SceneKey | GroupKey) => routes().some(route => route.name === name)

/** Shows a tab of a group, going back to the group where it is already on the stack. */
const showTab = (group: GroupKey, screen: string, params?: object) => {
  const target = { screen, params }
  navigation.dispatch(isOnStack(group) ? StackActions.popTo(group, target) : StackActions.push(group, target))
}

const show = (name: string, params?: object) => {
  const group = groupOf(name)
  if (group) showTab(group, name, params)
  else navigation.dispatch(StackActions.push(name, params))
}

const replaceAll = (name: string, params?: object) => {
  const group = groupOf(name)
  const route = group ? { name: group, params: { screen: name, params } } : { name, params }
  navigation.dispatch(CommonActions.reset({ index: 0, routes: [route] }))
}

/** The open tab of a group, with what it shows, but for the answers that came along with the press. */
const tabOf = ({ state }: Route) => {
  const tab = state?.routes[state.index ?? 0]
  return tab && { screen: tab.name, params: pickBy({ ...tab.params }, param => typeof param === 'string') }
}

/** The same place on the stack for a screen that is made anew. A tab group opens with the tab that was open. */
const anew = (route: Route) => ({ name: route.name, params: tabOf(route) ?? route.params })

const isGroup = (name: string): name is GroupKey => groupKeys.some(group => group === name)

/** The stack of screens itself: no guard, no answer. */
export const router = {
  open<Key extends SceneKey>(key: Key, ...[params]: ParamsArgs<Key>) {
    show(key, params)
  },
  /** Opens a scene whose params were not written for it, such as one that the server names. */
  openLoosely: show,
  reset<Key extends SceneKey | GroupKey>(key: Key, ...args: Key extends SceneKey ? ParamsArgs<Key> : []) {
    replaceAll(key, args[0])
  },
  /** Has the screen at that place open with this, should it be made anew. */
  note(key: string, params: object) {
    navigation.dispatch({ ...CommonActions.setParams(params), source: key })
  },
  /** Takes all others off the stack. Their screens stay as they are, or are made `anew`. */
  keep(kept: readonly Route[], how?: 'anew') {
    const keys = kept.map(({ key }) => key)
    navigation.dispatch(state => {
      const left = state.routes.filter(({ key }) => keys.includes(key))
      return CommonActions.reset({ ...state, index: left.length - 1, routes: how ? left.map(anew) : left })
    })
  },
  /** Opens a scene in place of the shown one. */
  replace<Key extends SceneKey>(key: Key, ...[params]: ParamsArgs<Key>) {
    navigation.dispatch(StackActions.replace(key, params))
  },
  back(count = 1) {
    if (routes().length > 1) navigation.dispatch(StackActions.pop(count))
  },
  /** Closes the route of that key with those right below it, `count` in all; what lies above stays. */
  close(key: string, count = 1) {
    navigation.dispatch({ ...StackActions.pop(count), source: key, target: navigation.getRootState()?.key })
  },
  /** As a phone's back button goes: also from a tab to the first one. False where no way leads back. */
  stepBack() {
    const leads = navigation.canGoBack()
    if (leads) navigation.goBack()
    return leads
  },
  /** Goes back to a scene that is on the stack, also to a tab. It keeps what it was opened with, and who waits for it. */
  backTo(key: SceneKey | GroupKey) {
    const group = groupOf(key)
    if (group) showTab(group, key)
    else if (isOnStack(key)) navigation.dispatch(StackActions.popTo(key, undefined, { merge: true }))
  },
  /** The scene shown now; of a tab group, its tab. */
  currentScene(): string | undefined {
    const shown = navigation.isReady() ? navigation.getCurrentRoute()?.name : undefined
    return shown && isGroup(shown) ? tabGroups[shown].tabs[0].key : shown
  },
  /** The tab that was open last, also below other screens, and what it shows. */
  lastTab() {
    const group = routes().findLast(({ name }) => isGroup(name))
    return group && tabOf(group)
  },
  /** Whether a name, such as one that the server gives, is that of a scene. */
  isScene: (name: string): name is SceneKey =>
    !isGroup(name) && (groupOf(name) !== undefined || sceneNames().includes(name)),
  /** The routes of the root stack, the shown one last. */
  routes,
  /** Hears of each change of the stack; answers how to stop that. */
  onChange: (heard: () => void) => navigation.addListener('state', heard),
  isOnStack,
}
