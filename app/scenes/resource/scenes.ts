import type { PendingScene, Scene, SceneTable } from '#/core/router/scene'
import type { PublishTalentParams } from './PublishTalent/PublishTalentModel'
import type { TalentOwner } from './shared/ShownTalent'

export interface ResourceScenes {
  corpITResource: PendingScene
  hisCase: PendingScene
  caseCollect: PendingScene
  caseBrowse: PendingScene
  caseSearch: PendingScene
  /** An own engineer, by the server's id. */
  talentsState: Scene<{ id: string }>
  publishTalent: Scene<PublishTalentParams>
  talentsManage: PendingScene
  hisTalents: Scene<{ bossInfo: TalentOwner }>
  talentSearch: PendingScene
  talentsCollect: PendingScene
  itTalent: PendingScene
  /** A partner's engineer; with `showBtn` false without the way into a chat. */
  itTalentDetail: Scene<{ id: string; showBtn?: boolean }>
}

export const resourceScenes: SceneTable<ResourceScenes> = {
  corpITResource: {},
  hisCase: {},
  caseCollect: {},
  caseBrowse: {},
  caseSearch: {},
  talentsState: { load: async () => (await import('./TalentsState/TalentsState')).TalentsState },
  publishTalent: { load: async () => (await import('./PublishTalent/PublishTalent')).PublishTalent, swipe: false },
  talentsManage: {},
  hisTalents: {},
  talentSearch: {},
  talentsCollect: {},
  itTalent: {},
  itTalentDetail: { load: async () => (await import('./ITTalentDetail/ITTalentDetail')).ITTalentDetail },
}
