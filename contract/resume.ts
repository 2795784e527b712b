import type { Endpoint, Kept, MaybeRecord, RecordQuery, ResourceApi } from './shapes.ts'

export interface ReviewNote {
  title: string
  content: string
}

export interface ResumeReviewCheck {
  /** "2": this part failed the review; `note` says why. */
  checkType: string
  checkUser: string
  note: ReviewNote
}

export interface ResumeEducation {
  school: string
  degree: string
  start: string
  end: string
  major: string
  degreeType?: string
  reviewCheck?: ResumeReviewCheck[]
}

export interface ResumeExperience {
  position: string
  content: string
  company: string
  start: string
  /** "YYYY-MM", or "至今" for the current job. */
  end: string
  skill: string[]
  reviewCheck?: ResumeReviewCheck[]
}

export interface AttachResumeEntry {
  /** Id of the stored file. */
  id: string
  name: string
  type: string
  /** In kilobytes. */
  size: number
  at: string
}

export interface ResumeRecord extends Kept {
  user: string
  language: { japanese?: string; english?: string }
  visaType: string
  vantage: string
  education: ResumeEducation[]
  experience: ResumeExperience[]
  attach: AttachResumeEntry[]
  /** False: recruiters do not find the seeker by search. */
  visible: boolean
  agreeSendAttachToB: boolean
  autoGenerAttachResume: boolean
  reviewResume: { status: string; statusDesc: string; managerNote: string; note: ReviewNote }
  reviewVantage: ResumeReviewCheck
  itHistory: { workStartTime?: string; itStartTime?: string; [field: string]: unknown }
  itExperience: unknown[]
  skillQualification: unknown[]
  japaneseQualify: unknown
  englishQualification: unknown[]
  otherQualification: unknown[]
}

export interface ResumeApi extends ResourceApi<'resume', ResumeRecord> {
  /** The record with its review fields. */
  'GET /api/resume/getV2': Endpoint<RecordQuery<ResumeRecord>, MaybeRecord<ResumeRecord>>
  'PUT /api/resume/updateAgreeSendAttach': Endpoint<{ user: string; data: { agreeSendAttachToB: boolean } }, unknown>
  /** A download address for an attachment resume, good for a short time. */
  'GET /api/resume/getAttachUrl': Endpoint<{ id: string }, string>
}
