import type { HopeRecord } from './hope.ts'
import type { ResumeEducation, ResumeRecord } from './resume.ts'
import type { Endpoint } from './shapes.ts'

/** What recruiters see of a seeker: person, resume, wishes and subscriptions in one. */
export interface SnapshotRecord {
  _id: string
  /** The seeker's id. */
  user: string
  shortName: string
  avatar: string
  /** Empty: they have not said so. */
  sex: 'M' | 'F' | ''
  birth: string
  firstJob: string
  yearsInJapan: number
  visaType: string
  /** A key of list 4003. */
  maxDegree: string
  maxDegreeDesc: string
  language: ResumeRecord['language']
  vantage: string
  lastLoginTime: string
  hopes: { position: string; salaryFrom: number; salaryTo: number; place: HopeRecord['place'] }[]
  resume: { education: ResumeEducation[]; reviewStatus: string }
  /** Subscribed lines, and the single stations on them, by their code; only the keys count. */
  chanel: { line: { [code: string]: true }; stationGroup: { [code: string]: true } }
  /** False: the seeker does not show the online resume. Lists need not say so. */
  visibleResume?: boolean
  /** Of engineers: "0000" undecided, "0001" at once, or a month such as "2027-04". */
  itWorkStartTime?: string
  itFirstJob?: string
  itDevelopmentLanguages: string[]
  itJapanese?: string
}

export interface SnapshotApi {
  'GET /api/snapshot/get': Endpoint<{ condition: { user: string }; select?: string }, Partial<SnapshotRecord>>
}
