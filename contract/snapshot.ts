import type { HopeRecord } from './hope.ts'
import type { ResumeEducation, ResumeRecord } from './resume.ts'
import type { Endpoint } from './shapes.ts'

/** A seeker as recruiters see them: person, resume, wishes and subscriptions in one record. */
export interface SnapshotRecord {
  _id: string
  /** The seeker's id. */
  user: string
  shortName: string
  avatar: string
  /** Empty: not given. */
  sex: 'M' | 'F' | ''
  birth: string
  firstJob: string
  yearsInJapan: number
  visaType: string
  /** A key of list 4003. */
  maxDegree: string
  /** Name of the degree, if the list does not have it. */
  maxDegreeDesc?: string
  language: ResumeRecord['language']
  vantage: string
  lastLoginTime: string
  hopes: { position: string; salaryFrom: number; salaryTo: number; place?: HopeRecord['place'] }[]
  resume: { education: ResumeEducation[]; reviewStatus?: string }
  /** Subscribed lines, and single stations on them, by code; only the keys count. */
  chanel: { line: { [code: string]: true }; stationGroup: { [code: string]: true } }
  /** False: the online resume is hidden. Lists may omit it. */
  visibleResume?: boolean
  /** For engineers: "0000" undecided, "0001" at once, or a month such as "2027-04". */
  itWorkStartTime?: string
  itFirstJob?: string
  itDevelopmentLanguages?: string[]
  itJapanese?: string
}

export interface SnapshotApi {
  'GET /api/snapshot/get': Endpoint<{ condition: { user: string }; select?: string }, Partial<SnapshotRecord>>
}
