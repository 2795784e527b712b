import type { Scene, SceneTable } from '#/core/router/scene'
import type { Identity } from '#contract'
import type { AddGreetParams } from './AddGreet/AddGreetModel'
import type { MarkedParams } from './MarkedCompany/MarkedCompanyModel'
import type { ModifyNumParams } from './ModifyNum/ModifyNumModel'
import type { ModifyWechatParams } from './ModifyWechat/ModifyWechatModel'

/** The seeker's own tab, favourites, and the settings of both sides. */
export interface PersonScenes {
  personProfile: Scene
  developer: Scene
  personSetting: Scene
  accountBind: Scene
  modifyNum: Scene<ModifyNumParams>
  /** Binds a mail address; resolves after a mail was sent. */
  modifyEmail: Scene<{ email?: string }, { email: string; emailConfirm: '1' }>
  privateSetting: Scene
  shareSetting: Scene
  permissions: Scene
  setPassword: Scene<object, object>
  shieldCompany: Scene
  modifyWechat: Scene<ModifyWechatParams>
  notice: Scene
  basic: Scene
  resumeCenter: Scene
  markedCompany: Scene<MarkedParams>
  markList: Scene
  blackList: Scene
  unlikePositionList: Scene
  settingGreet: Scene<{ mod: Identity }>
  addGreet: Scene<AddGreetParams>
}

export const personScenes: SceneTable<PersonScenes> = {
  personProfile: { load: async () => (await import('./PersonProfile/PersonProfile')).PersonProfile },
  developer: { load: async () => (await import('./Developer/Developer')).Developer },
  personSetting: { load: async () => (await import('./PersonSetting/PersonSetting')).PersonSetting },
  accountBind: { load: async () => (await import('./AccountBind/AccountBind')).AccountBind },
  modifyNum: { load: async () => (await import('./ModifyNum/ModifyNum')).ModifyNum },
  modifyEmail: { load: async () => (await import('./ModifyEmail/ModifyEmail')).ModifyEmail },
  privateSetting: { load: async () => (await import('./PrivateSetting/PrivateSetting')).PrivateSetting },
  shareSetting: { load: async () => (await import('./ShareSetting/ShareSetting')).ShareSetting },
  permissions: { load: async () => (await import('./Permissions/Permissions')).Permissions },
  setPassword: { load: async () => (await import('./SetPassword/SetPassword')).SetPassword },
  shieldCompany: { load: async () => (await import('./ShieldCompany/ShieldCompany')).ShieldCompany },
  modifyWechat: { load: async () => (await import('./ModifyWechat/ModifyWechat')).ModifyWechat },
  notice: { load: async () => (await import('./Notice/Notice')).Notice },
  basic: { load: async () => (await import('./Basic/Basic')).Basic },
  resumeCenter: { load: async () => (await import('./ResumeCenter/ResumeCenter')).ResumeCenter },
  markedCompany: { load: async () => (await import('./MarkedCompany/MarkedCompany')).MarkedCompany },
  markList: { load: async () => (await import('./MarkList/MarkList')).MarkList },
  blackList: { load: async () => (await import('./BlackList/BlackList')).BlackList },
  unlikePositionList: {
    load: async () => (await import('./UnlikePositionList/UnlikePositionList')).UnlikePositionList,
  },
  settingGreet: { load: async () => (await import('./SettingGreet/SettingGreet')).SettingGreet },
  addGreet: { load: async () => (await import('./AddGreet/AddGreet')).AddGreet },
}
