import type { Scene, SceneTable } from '#/core/router/scene'
import { railways } from '#/data/railways'
import type { HisCaseParams } from './HisCase/HisCase'
import type { HisTalentsParams } from './HisTalents/HisTalents'
import type { PublishTalentParams } from './PublishTalent/PublishTalentModel'

/** The partners' tab: cases and engineers that companies offer each other. */
export interface ResourceScenes {
  corpITResource: Scene
  hisCase: Scene<HisCaseParams>
  caseCollect: Scene
  caseBrowse: Scene
  caseSearch: Scene
  /** An own engineer, by the server's id. */
  talentsState: Scene<{ id: string }>
  publishTalent: Scene<PublishTalentParams>
  talentsManage: Scene
  hisTalents: Scene<HisTalentsParams>
  /** Unused and unfinished. */
  talentSearch: Scene
  talentsCollect: Scene
  itTalent: Scene
  /** A partner's engineer; `showBtn` false hides the chat button. */
  itTalentDetail: Scene<{ id: string; showBtn?: boolean }>
}

export const resourceScenes: SceneTable<ResourceScenes> = {
  corpITResource: {
    language: 'ja',
    load: async () => {
      // Preloads the tables for the rows of the pages behind; whoever awaits them handles a failure.
      railways().catch(() => {})
      return (await import('./ITResource/ITResource')).ITResource
    },
  },
  hisCase: { language: 'ja', load: async () => (await import('./HisCase/HisCase')).HisCase },
  caseCollect: { language: 'ja', load: async () => (await import('./CaseCollect/CaseCollect')).CaseCollect },
  caseBrowse: { load: async () => (await import('./CaseBrowse/CaseBrowse')).CaseBrowse },
  caseSearch: { load: async () => (await import('./CaseSearch/CaseSearch')).CaseSearch },
  talentsState: { language: 'ja', load: async () => (await import('./TalentsState/TalentsState')).TalentsState },
  publishTalent: { language: 'ja', load: async () => (await import('./PublishTalent/PublishTalent')).PublishTalent },
  talentsManage: { language: 'ja', load: async () => (await import('./TalentsManage/TalentsManage')).TalentsManage },
  hisTalents: { language: 'ja', load: async () => (await import('./HisTalents/HisTalents')).HisTalents },
  talentSearch: { load: async () => (await import('./TalentSearch/TalentSearch')).TalentSearch },
  talentsCollect: {
    language: 'ja',
    load: async () => (await import('./TalentsCollect/TalentsCollect')).TalentsCollect,
  },
  itTalent: { load: async () => (await import('./ITTalent/ITTalent')).ITTalent },
  itTalentDetail: {
    language: 'ja',
    load: async () => (await import('./ITTalentDetail/ITTalentDetail')).ITTalentDetail,
  },
}
