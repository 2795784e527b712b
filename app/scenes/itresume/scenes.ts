import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface ItResumeScenes {
  itResume: PendingScene
  itResumeDetail: PendingScene
  itAddWorkExperience: PendingScene
  itWorkExperience: PendingScene
  projectExperience: PendingScene
  itEducate: PendingScene
  itQualification: PendingScene
  technicalQualification: PendingScene
}

export const itResumeScenes: SceneTable<ItResumeScenes> = {
  itResume: {},
  itResumeDetail: {},
  itAddWorkExperience: {},
  itWorkExperience: {},
  projectExperience: {},
  itEducate: {},
  itQualification: {},
  technicalQualification: {},
}
