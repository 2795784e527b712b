import type { RecruiterCard } from './user.ts'

/** What a recruiter's own tab counts. */
export interface RecruiterSummary {
  /** Who made the company. */
  compCreateBy: string
  companyName: string
  card: RecruiterCard
  positions: number
  /** Candidates: marked, talked to and interviewed. */
  marks: number
  msgs: number
  interview: number
  /** Resumes received. */
  attach: number
  /** Others in the company. */
  members: number
}
