import type { ReceiveAttachRecord } from './chat.ts'
import type { ChatSession } from './message.ts'
import type { PositionRecord } from './position.ts'
import type { Endpoint, ListReply, Page } from './shapes.ts'
import type { SnapshotRecord } from './snapshot.ts'
import type { RecruiterCard, ServerUser } from './user.ts'

/** Figures on a recruiter's own tab. */
export interface RecruiterSummary {
  /** Id of the company's founder. */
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
  /** The recruiter's conversations with seekers, by type of position or by position. `from` is the seeker. */
  'GET /api/message/userList': Endpoint<
    { positionId?: string; type?: PositionRecord['type'] | '' },
    ListReply<Pick<ChatSession, '_id' | 'from' | 'to'>>
  >
  /** Resumes with a file, sent by seekers or recommended by the service, the newest first. */
  'POST /api/user/getReceiveAttach': Endpoint<{ receiveUserId: string } & Page, ListReply<ReceivedAttachItem>>
  /** Online resumes that the service has recommended to a company's founder. */
  'POST /api/user/getReceivePlatformResume': Endpoint<{ receiveUserId: string } & Page, ListReply<PlatformResumeItem>>
  /** Colleagues of the requesting founder. */
  'GET /api/user/memberList': Endpoint<
    {
      condition: { company: string; id: string /** Who has been let in. */; status: '2' }
      /** Fixed value: the service defines the order. */
      sort: { createAt: 'esc' }
    } & Page,
    ListReply<Pick<ServerUser, '_id' | 'card'>>
  >
  /** Takes the company off the member's card and closes the offers that they have published. */
  'PUT /api/message/compRemoveMember': Endpoint<{ memberId: string }, unknown>
}

interface SenderFace {
  user: Partial<Pick<ServerUser, 'avatar' | 'sex'>>
}

export type ReceivedAttachItem = ReceiveAttachRecord & SenderFace & { snapshot: Pick<SnapshotRecord, 'shortName'> }

export interface PlatformResumeItem extends SenderFace {
  _id: string
  userId: string
  createAt: string
  snapshot: Pick<SnapshotRecord, 'shortName' | 'language' | 'birth' | 'firstJob' | 'vantage'>
}
