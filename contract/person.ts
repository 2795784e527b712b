import type { ReceiveAttachRecord } from './chat.ts'
import type { HopeRecord } from './hope.ts'
import type { MarkRecord } from './mark.ts'
import type { ResumeRecord } from './resume.ts'
import type { Endpoint, UsageQuota } from './shapes.ts'
import type { ServerUser } from './user.ts'

/** A job wish with the names of its skill tags. */
export interface NamedHope extends HopeRecord {
  skillData?: { _id: string; name: string }[]
}

/** A candidate's page, as a recruiter may see it. */
export interface CandidateDetail {
  /** Includes phone and address only for recruiters who have received the resume. */
  employee: Partial<ServerUser> & { _id: string; shortName: string }
  resume?: Omit<Partial<ResumeRecord>, 'attach'> & {
    lastLoginTime?: string
    /** One entry for each file of the seeker, without its content: the seeker sends the files. */
    attach?: object[]
  }
  hope?: { items: NamedHope[] }
  /** The last resume that the seeker sent to this recruiter; empty if none. */
  receiveAttach?: Partial<ReceiveAttachRecord>
  /** False if the two have a conversation. */
  isFirstChat: boolean
  /** The recruiter's favourite record; empty if none. */
  mark?: Partial<MarkRecord>
}

/** Related position categories by category. */
export interface HopeRelationMap {
  [position: string]: string[]
}

/** A wish; only its category matters. Some screens send it with everything they show. */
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
  /** True if the recruiter offers the kind of work that somebody looks for, and may therefore chat. */
  'GET /api/position/isCanTalk': Endpoint<
    {
      bossId: string
      userHopeList: SoughtWork[]
      pageKind: string
      /** True if the two know each other already. */
      allowCommunicateMod: boolean
      random: number
    },
    { result: boolean; msg?: string }
  >
  /** Tells if a recruiter may open another conversation. */
  'GET /api/position/openCount': Endpoint<{ condition: { boss: string } }, { canChat: boolean; message?: string }>
  /** Engineers that a recruiter may still contact today; `chatUpdate` uses one up. */
  'POST /api/userAccessLog/getChatNum': Endpoint<{ user: string; chatUpdate: boolean }, UsageQuota>
  /** Counts an opening of a received resume. */
  'POST /api/user/addAttachCount': Endpoint<{ condition: { attachId: string; resumeType?: string } }, unknown>
}
