import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface CandidateScenes {
  corpPerson: PendingScene
  corpPersonV2: PendingScene
  corpPersonV3: PendingScene
  itCasePerson: PendingScene
}

export const candidateScenes: SceneTable<CandidateScenes> = {
  corpPerson: {},
  corpPersonV2: {},
  corpPersonV3: {},
  itCasePerson: {},
}
