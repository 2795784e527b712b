import type { AttachResumeEntry } from './resume.ts'
import type { Endpoint } from './shapes.ts'

/** How many positions a seeker has had to do with, in four ways. */
export interface AnalyseSummary {
  /** Delivered a resume to. */
  posts: number
  marks: number
  /** Talked about. */
  msgs: number
  interview: number
  attachment: AttachResumeEntry[]
}

export interface ProfileApi {
  'GET /api/analyse/summary': Endpoint<{ condition: { type: 'position' } }, AnalyseSummary>
  /** Where the app is rated; `errMsg` says why it cannot be. */
  'GET /api/user/getAppStoreUrl': Endpoint<object, { errMsg: string; url: string }>
}
