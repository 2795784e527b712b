import type { Scene, SceneTable } from '#/core/router/scene'
import type { HopeRecord, ResumeEducation } from '#contract'
import type { AdvantageParams } from './Advantage/AdvantageModel'
import type { EducateParams } from './Educate/EducateModel'
import type { HopeParams } from './Hope/HopeModel'
import type { IntentionParams } from './Intention/Intention'
import type { JobParams } from './Job/JobModel'
import type { RenameParams } from './Rename/RenameModel'
import type { ResumeParams } from './Resume/ResumeModel'
import type { UploadGuideParams } from './UploadGuide/UploadGuideModel'
import type { WorkExperienceParams } from './WorkExperience/WorkExperienceModel'

/** A seeker's resume with its forms, job wishes and files. */
export interface ResumeScenes {
  resume: Scene<ResumeParams>
  annexResume: Scene
  rename: Scene<RenameParams>
  /** With `mod` "friends" it resolves with the wish. */
  hope: Scene<HopeParams, { hope: Partial<HopeRecord> } | undefined>
  job: Scene<JobParams>
  educate: Scene<EducateParams, { education: ResumeEducation[] }>
  advantage: Scene<AdvantageParams>
  intention: Scene<IntentionParams>
  workExperience: Scene<WorkExperienceParams>
  uploadGuide: Scene<UploadGuideParams, object>
}

export const resumeScenes: SceneTable<ResumeScenes> = {
  resume: { load: async () => (await import('./Resume/Resume')).Resume },
  annexResume: { load: async () => (await import('./AnnexResume/AnnexResume')).AnnexResume },
  rename: { load: async () => (await import('./Rename/Rename')).Rename },
  hope: { load: async () => (await import('./Hope/Hope')).Hope },
  job: { load: async () => (await import('./Job/Job')).Job, first: 'job' },
  educate: { load: async () => (await import('./Educate/Educate')).Educate, first: 'educate' },
  advantage: { load: async () => (await import('./Advantage/Advantage')).Advantage, first: 'advantage' },
  intention: { load: async () => (await import('./Intention/Intention')).Intention },
  workExperience: { load: async () => (await import('./WorkExperience/WorkExperience')).WorkExperience },
  uploadGuide: { load: async () => (await import('./UploadGuide/UploadGuide')).UploadGuide },
}
