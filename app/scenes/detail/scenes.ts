import type { Scene, SceneTable } from '#/core/router/scene'
import type { BossData, ITPositionParams, JobSummaryParams } from './params'

/** What a list leads to: a position, an IT case, a company, and all that a recruiter offers. */
export interface DetailScenes {
  companySummary: Scene<{ id: string }>
  /** A picture that the server has drawn; `autoHeight`: in its own proportions. */
  shareImage: Scene<{ image: string; autoHeight?: boolean }>
  /** These two answer only when the position is none for its reader any more: closed, or turned away. */
  jobSummary: Scene<JobSummaryParams, object>
  itPosition: Scene<ITPositionParams, object>
  jobList: Scene<{ bossData: BossData }>
}

export const detailScenes: SceneTable<DetailScenes> = {
  companySummary: { load: async () => (await import('./CompanySummary/CompanySummary')).CompanySummary },
  shareImage: { load: async () => (await import('./ShareImage/ShareImage')).ShareImage },
  jobSummary: { load: async () => (await import('./JobSummary/JobSummary')).JobSummary },
  itPosition: { language: 'ja', load: async () => (await import('./ITPosition/ITPosition')).ITPosition },
  jobList: { load: async () => (await import('./JobList/JobList')).JobList },
}
