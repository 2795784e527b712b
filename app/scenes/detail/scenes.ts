import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface DetailScenes {
  companySummary: PendingScene
  shareImage: PendingScene
  jobSummary: PendingScene
  itPosition: PendingScene
  jobList: PendingScene
}

export const detailScenes: SceneTable<DetailScenes> = {
  companySummary: {},
  shareImage: {},
  jobSummary: {},
  itPosition: {},
  jobList: {},
}
