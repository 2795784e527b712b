import type { GroupKey, TabKey } from '#/core/router/tabs'
import { mountedScreens } from '#/core/screen/mountedScreens'
import { appModel } from '#/core/store/AppModel'

const handlers = { personGroup: 'onPersonTabPress', corpGroup: 'onCorpgroupTabPress' } as const

/** Handles a press on a tab: runs its guards, then opens it. */
export const pressTab = (group: GroupKey, key: TabKey, open: () => void) =>
  appModel[handlers[group]]({ key, isNew: !mountedScreens.get(key), open })
