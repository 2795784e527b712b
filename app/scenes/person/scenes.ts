import type { PendingScene, Scene, SceneTable } from '#/core/router/scene'
import type { ModifyNumParams } from './ModifyNum/ModifyNumModel'
import type { ModifyWechatParams } from './ModifyWechat/ModifyWechatModel'

export interface PersonScenes {
  personProfile: Scene
  developer: PendingScene
  personSetting: Scene
  accountBind: Scene
  modifyNum: Scene<ModifyNumParams>
  /** Binds an address: answers once a mail has been sent to it. */
  modifyEmail: Scene<{ email?: string }, { email: string; emailConfirm: '1' }>
  privateSetting: Scene
  shareSetting: PendingScene
  permissions: Scene
  setPassword: Scene<object, object>
  shieldCompany: PendingScene
  modifyWechat: Scene<ModifyWechatParams>
  notice: Scene
  basic: PendingScene
  resumeCenter: Scene
  markedCompany: PendingScene
  markList: PendingScene
  blackList: PendingScene
  unlikePositionList: PendingScene
  settingGreet: PendingScene
  addGreet: PendingScene
}

export const personScenes: SceneTable<PersonScenes> = {
  personProfile: { load: async () => (await import('./PersonProfile/PersonProfile')).PersonProfile },
  developer: {},
  personSetting: { load: async () => (await import('./PersonSetting/PersonSetting')).PersonSetting },
  accountBind: { load: async () => (await import('./AccountBind/AccountBind')).AccountBind },
  modifyNum: { load: async () => (await import('./ModifyNum/ModifyNum')).ModifyNum },
  modifyEmail: { load: async () => (await import('./ModifyEmail/ModifyEmail')).ModifyEmail },
  privateSetting: { load: async () => (await import('./PrivateSetting/PrivateSetting')).PrivateSetting },
  shareSetting: {},
  permissions: { load: async () => (await import('./Permissions/Permissions')).Permissions },
  setPassword: { load: async () => (await import('./SetPassword/SetPassword')).SetPassword },
  shieldCompany: {},
  modifyWechat: { load: async () => (await import('./ModifyWechat/ModifyWechat')).ModifyWechat },
  notice: { load: async () => (await import('./Notice/Notice')).Notice },
  basic: {},
  resumeCenter: { load: async () => (await import('./ResumeCenter/ResumeCenter')).ResumeCenter },
  markedCompany: {},
  markList: {},
  blackList: {},
  unlikePositionList: {},
  settingGreet: {},
  addGreet: {},
}
