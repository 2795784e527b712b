import type { ReceiveAttachRecord } from './chat.ts'
import type { HopeRecord } from './hope.ts'
import type { MarkRecord } from './mark.ts'
import type { ResumeRecord } from './resume.ts'
import type { Endpoint, UsageQuota } from './shapes.ts'
import type { ServerUser } from './user.ts'

/** A job wish with the names of its skill tags. */
export interface NamedHope extends HopeRecord {
  skillData: { _id: string; name: string }[]
}

/** All that a recruiter may know of a job seeker. */
export interface CandidateDetail {
  /** Phone and address only for recruiters who have got the resume. */
  employee: Partial<ServerUser> & { _id: string; shortName: string }
  resume: Omit<Partial<ResumeRecord>, 'attach'> & {
    lastLoginTime?: string
    /** One for each file that the seeker has; the files themselves the seeker sends. */
    attach?: object[]
  }
  hope: { items: NamedHope[] }
  /** What the seeker has sent to this recruiter last; empty when that is nothing. */
  receiveAttach: Partial<ReceiveAttachRecord>
  /** False: the two have a conversation. */
  isFirstChat: boolean
  /** The recruiter's mark; empty when there is none. */
  mark: Partial<MarkRecord>
}

/** Position categories by one that they are related to. */
export interface HopeRelationMap {
  [position: string]: string[]
}

/** Its category counts. Some screens send a wish with all that they show of it. */
interface SoughtWork {
  hopePosition: string
  hopePositionCode: string
  id?: string
  hopePlace?: unknown
  hopeSalary?: string
  hopeIndustry?: string
  skills?: unknown
}

type Detail = Endpoint<{ id: string }, CandidateDetail>

export interface PersonApi {
  'GET /api/user/detail': Detail
  'POST /api/user/detail': Detail
  'GET /api/user/getHopeRelation': Endpoint<object, HopeRelationMap>
  /** Whether a recruiter offers what somebody looks for, and so may talk to them. */
  'GET /api/position/isCanTalk': Endpoint<
    {
      bossId: string
      userHopeList: SoughtWork[]
      pageKind: string
      /** The two know each other already. */
      allowCommunicateMod: boolean
      random: number
    },
    { result: boolean; msg?: string }
  >
  /** Whether a recruiter may begin a further conversation. */
  'GET /api/position/openCount': Endpoint<{ condition: { boss: string } }, { canChat: boolean; message?: string }>
  /** How many engineers a recruiter may still turn to today; `chatUpdate` counts one. */
  'POST /api/userAccessLog/getChatNum': Endpoint<{ user: string; chatUpdate: boolean }, UsageQuota>
  /** Counts that a received resume was opened. */
  'POST /api/user/addAttachCount': Endpoint<{ condition: { attachId: string; resumeType?: string } }, unknown>
}
