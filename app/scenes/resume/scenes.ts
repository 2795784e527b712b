import type { PendingScene, Scene, SceneTable } from '#/core/router/scene'

import type { ResumeEducation } from '#contract'
import type { AdvantageParams } from './Advantage/AdvantageModel'
import type { EducateParams } from './Educate/EducateModel'
import type { JobParams } from './Job/JobModel'
import type { WorkExperienceParams } from './WorkExperience/WorkExperienceModel'

export interface ResumeScenes {
  resume: PendingScene
  annexResume: PendingScene
  rename: PendingScene
  hope: PendingScene
  job: Scene<JobParams>
  educate: Scene<EducateParams, { education: ResumeEducation[] }>
  advantage: Scene<AdvantageParams>
  intention: PendingScene
  workExperience: Scene<WorkExperienceParams>
  uploadGuide: PendingScene
}

export const resumeScenes: SceneTable<ResumeScenes> = {
  resume: {},
  annexResume: {},
  rename: {},
  hope: {},
  job: { load: async () => (await import('./Job/Job')).Job, first: 'job' },
  educate: { load: async () => (await import('./Educate/Educate')).Educate, first: 'educate' },
  advantage: { load: async () => (await import('./Advantage/Advantage')).Advantage, first: 'advantage' },
  intention: {},
  workExperience: { load: async () => (await import('./WorkExperience/WorkExperience')).WorkExperience },
  uploadGuide: {},
}
