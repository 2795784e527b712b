import type { TabPress } from '#/core/router/tabPress'
import type { AppModel } from './AppModel'

export const onPersonTabPress = (_app: AppModel, press: TabPress) => press.open()
export const onCorpgroupTabPress = (_app: AppModel, press: TabPress) => press.open()
