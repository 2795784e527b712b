import type { PendingScene, Scene, SceneTable } from '#/core/router/scene'
import type { PositionListParams } from './PositionList/PositionListModel'

export interface CorpScenes {
  corpItTalentShareSetting: Scene
  corpItCaseShareSetting: Scene
  corpProfile: Scene
  editCompany: PendingScene
  editCompanyV2: PendingScene
  editCompanyBasicInfo: PendingScene
  editCompanyImage: PendingScene
  editCompanyCertificate: PendingScene
  /** What a company proves itself with: answers the photos. */
  certificateAdvantage: Scene<
    { mod?: 'create'; certification?: string[]; companyName?: string },
    { certification: string[] }
  >
  certificate: PendingScene
  positionList: Scene<PositionListParams>
  memberList: PendingScene
  receiveAttach: PendingScene
  receiveAttachV2: PendingScene
  corpSetting: PendingScene
  markedPerson: PendingScene
  customerService: PendingScene
}

export const corpScenes: SceneTable<CorpScenes> = {
  corpItTalentShareSetting: {
    load: async () => (await import('../person/ShareSetting/ShareSetting')).ItTalentShareSetting,
  },
  corpItCaseShareSetting: {
    load: async () => (await import('../person/ShareSetting/ShareSetting')).ItCaseShareSetting,
  },
  corpProfile: { load: async () => (await import('./CorpProfile/CorpProfile')).CorpProfile },
  editCompany: {},
  editCompanyV2: {},
  editCompanyBasicInfo: {},
  editCompanyImage: {},
  editCompanyCertificate: {},
  certificateAdvantage: {},
  certificate: {},
  positionList: { load: async () => (await import('./PositionList/PositionList')).PositionList },
  memberList: {},
  receiveAttach: {},
  receiveAttachV2: {},
  corpSetting: {},
  markedPerson: {},
  customerService: {},
}
