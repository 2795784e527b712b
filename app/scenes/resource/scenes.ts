import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface ResourceScenes {
  corpITResource: PendingScene
  hisCase: PendingScene
  caseCollect: PendingScene
  caseBrowse: PendingScene
  caseSearch: PendingScene
  talentsState: PendingScene
  publishTalent: PendingScene
  talentsManage: PendingScene
  hisTalents: PendingScene
  talentSearch: PendingScene
  talentsCollect: PendingScene
  itTalent: PendingScene
  itTalentDetail: PendingScene
}

export const resourceScenes: SceneTable<ResourceScenes> = {
  corpITResource: {},
  hisCase: {},
  caseCollect: {},
  caseBrowse: {},
  caseSearch: {},
  talentsState: {},
  publishTalent: {},
  talentsManage: {},
  hisTalents: {},
  talentSearch: {},
  talentsCollect: {},
  itTalent: {},
  itTalentDetail: {},
}
