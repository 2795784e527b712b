import type { Endpoint, ListQuery, ListReply } from './shapes.ts'
import type { RecruiterCard, ServerUser } from './user.ts'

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

export interface CorpApi {
  /** Who else works for the company of whoever asks, its founder. */
  'GET /api/user/memberList': Endpoint<
    ListQuery & { condition: { company: string; id: string } },
    ListReply<Pick<ServerUser, '_id' | 'card'>>
  >
  'PUT /api/message/compRemoveMember': Endpoint<{ memberId: string }, unknown>
}
