import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface ResumeScenes {
  resume: PendingScene
  annexResume: PendingScene
  rename: PendingScene
  hope: PendingScene
  job: PendingScene
  educate: PendingScene
  advantage: PendingScene
  intention: PendingScene
  workExperience: PendingScene
  uploadGuide: PendingScene
}

export const resumeScenes: SceneTable<ResumeScenes> = {
  resume: {},
  annexResume: {},
  rename: {},
  hope: {},
  job: { first: 'job' },
  educate: { first: 'educate' },
  advantage: { first: 'advantage' },
  intention: {},
  workExperience: {},
  uploadGuide: {},
}
