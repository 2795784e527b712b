import type { SceneKey } from './scenes'

export type TabId = 'homepage' | 'jobhunt' | 'recruit' | 'friends' | 'resource' | 'message' | 'profile'

interface Tab {
  key: SceneKey
  id: TabId
  label: string
}

/** The two tab groups: the scene that contains them, the kind of start that opens them, and their tabs. */
export const tabGroups = {
  personGroup: {
    first: 'homepage',
    tabs: [
      { key: 'homePage', id: 'homepage', label: '首页' },
      { key: 'personJobHunt', id: 'jobhunt', label: '求职' },
      { key: 'personFriends', id: 'friends', label: '人脉' },
      { key: 'personMessage', id: 'message', label: '消息' },
      { key: 'personProfile', id: 'profile', label: '个人' },
    ],
  },
  corpGroup: {
    first: 'recruit',
    tabs: [
      { key: 'corpRecruit', id: 'recruit', label: '招聘' },
      { key: 'corpITResource', id: 'resource', label: 'IT協力' },
      { key: 'corpMessage', id: 'message', label: '消息' },
      { key: 'corpProfile', id: 'profile', label: '个人' },
    ],
  },
} as const satisfies Record<string, { first: string; tabs: Tab[] }>

export type GroupKey = keyof typeof tabGroups
export type TabKey = (typeof tabGroups)[GroupKey]['tabs'][number]['key']

export const groupKeys: GroupKey[] = ['personGroup', 'corpGroup']

export const groupOf = (key: string) => groupKeys.find(group => tabGroups[group].tabs.some(tab => tab.key === key))
