import type { GroupKey, TabKey } from '#/core/router/tabs'
import { mountedScreens } from '#/core/screen/mountedScreens'
import { appModel } from '#/core/store/AppModel'

const handlers = { personGroup: 'onPersonTabPress', corpGroup: 'onCorpgroupTabPress' } as const

/** A tab opens once it has been found out whether and how it may. */
export const pressTab = (group: GroupKey, key: TabKey, open: () => void) =>
  appModel[handlers[group]]({ key, isNew: !mountedScreens.get(key), open })
