import type { PendingScene, Scene, SceneTable } from '#/core/router/scene'

export interface PersonScenes {
  personProfile: PendingScene
  developer: PendingScene
  personSetting: PendingScene
  accountBind: PendingScene
  modifyNum: PendingScene
  /** Binds an address: answers once a mail has been sent to it. */
  modifyEmail: Scene<{ email?: string }, { email: string; emailConfirm: '1' }>
  privateSetting: PendingScene
  shareSetting: PendingScene
  permissions: PendingScene
  setPassword: PendingScene
  shieldCompany: PendingScene
  modifyWechat: PendingScene
  notice: PendingScene
  basic: PendingScene
  resumeCenter: PendingScene
  markedCompany: PendingScene
  markList: PendingScene
  blackList: PendingScene
  unlikePositionList: PendingScene
  settingGreet: PendingScene
  addGreet: PendingScene
}

export const personScenes: SceneTable<PersonScenes> = {
  personProfile: {},
  developer: {},
  personSetting: {},
  accountBind: {},
  modifyNum: {},
  modifyEmail: { load: async () => (await import('./ModifyEmail/ModifyEmail')).ModifyEmail },
  privateSetting: {},
  shareSetting: {},
  permissions: {},
  setPassword: {},
  shieldCompany: {},
  modifyWechat: {},
  notice: {},
  basic: {},
  resumeCenter: {},
  markedCompany: {},
  markList: {},
  blackList: {},
  unlikePositionList: {},
  settingGreet: {},
  addGreet: {},
}
