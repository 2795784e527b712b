import type { Scene, SceneTable } from '#/core/router/scene'
import type { CategoryItem, ItExperience, ItHistory, ItProject, Qualifications } from '#contract'
import type { ItEducateParams } from './ItEducate/ItEducateModel'
import type { ItQualificationParams, TalentQualificationParams } from './ItQualification/ItQualificationModel'
import type { ItResumeParams } from './ItResume/ItResumeModel'
import type { ItResumeDetailParams } from './ItResumeDetail/ItResumeDetailModel'
import type { ItWorkExperienceParams } from './ItWorkExperience/ItWorkExperienceModel'
import type { FormProjectParams, OwnProjectParams } from './ProjectExperience/ProjectExperienceModel'

/** An engineer's resume and the forms for its parts. */
export interface ItResumeScenes {
  itResume: Scene<ItResumeParams>
  /** Resolves with the saved profile, and with a result for actions that required one. */
  itResumeDetail: Scene<ItResumeDetailParams, { data?: ItHistory }>
  itAddWorkExperience: Scene
  itWorkExperience: Scene<ItWorkExperienceParams, { itExperience: ItExperience[] }>
  /** Opened from a company's form, it resolves with the unsaved project, or with its removal. */
  projectExperience:
    | Scene<OwnProjectParams, { itExperience: ItExperience[] }>
    | Scene<FormProjectParams, { itProject: ItProject } | { type: 'delete' }>
  itEducate: Scene<ItEducateParams>
  /** Opened from a talent's form, it resolves with the unsaved lists and custom entries. */
  itQualification:
    | Scene<TalentQualificationParams, Qualifications & { otherCategory: CategoryItem[] }>
    | Scene<ItQualificationParams, Qualifications>
  /** Unused: certificates are chosen in `itQualification`. */
  technicalQualification: Scene
}

export const itResumeScenes: SceneTable<ItResumeScenes> = {
  itResume: { language: 'ja', load: async () => (await import('./ItResume/ItResume')).ItResume },
  itResumeDetail: {
    language: 'ja',
    load: async () => (await import('./ItResumeDetail/ItResumeDetail')).ItResumeDetail,
  },
  itAddWorkExperience: {
    language: 'ja',
    load: async () => (await import('./ItAddWorkExperience/ItAddWorkExperience')).ItAddWorkExperience,
  },
  itWorkExperience: {
    language: 'ja',
    load: async () => (await import('./ItWorkExperience/ItWorkExperience')).ItWorkExperience,
  },
  projectExperience: {
    language: 'ja',
    load: async () => (await import('./ProjectExperience/ProjectExperience')).ProjectExperience,
  },
  itEducate: { language: 'ja', load: async () => (await import('./ItEducate/ItEducate')).ItEducate },
  itQualification: {
    language: 'ja',
    load: async () => (await import('./ItQualification/ItQualification')).ItQualification,
  },
  technicalQualification: {
    language: 'ja',
    load: async () => (await import('./TechnicalQualification/TechnicalQualification')).TechnicalQualification,
  },
}
