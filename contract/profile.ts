import type { CompanyRecord } from './company.ts'
import type { RecruiterSummary } from './corp.ts'
import type { PublisherOptions } from './jobhunt.ts'
import type { MarkRecord } from './mark.ts'
import type { AnyPosition, PositionRecord } from './position.ts'
import type { AttachResumeEntry } from './resume.ts'
import type { Endpoint, ListQuery, ListReply, Page } from './shapes.ts'
import type { UnlikeRecord } from './unlike.ts'
import type { ServerUser } from './user.ts'

/** Number of a seeker's positions, by four kinds of contact. */
export interface AnalyseSummary {
  /** Positions to which a resume was delivered. */
  posts: number
  marks: number
  /** Positions that were chatted about. */
  msgs: number
  interview: number
  attachment: AttachResumeEntry[]
}

/** Joined records of marks and blocks; deleted or closed ones are missing. */
export interface MarkedOptions {
  [kind: string]: { [id: string]: unknown }
  company: { [id: string]: Partial<CompanyRecord> }
}
export interface DismissedOptions extends MarkedOptions {
  position: { [id: string]: Partial<AnyPosition> }
  user: { [id: string]: Partial<ServerUser> }
}

export interface ProfileApi {
  /** Seekers ask for "position", recruiters for "employee". */
  'GET /api/analyse/summary': Endpoint<
    { condition: { type: 'position' | 'employee' } },
    Partial<AnalyseSummary & RecruiterSummary>
  >
  /** Address of the app's store page; `errMsg` is the reason if there is none. */
  'GET /api/user/getAppStoreUrl': Endpoint<object, { errMsg: string; url: string }>
  'GET /api/mark/companyList': Endpoint<ListQuery<MarkRecord>, ListReply<MarkRecord, MarkedOptions>>
  /**
   * Filters the given ids. For a seeker: positions of one type that are open or have an invitation. For a recruiter,
   * who asks for partners' offers: favourites in every state, or in one ("0" excludes expired ones, "5" returns only
   * these).
   */
  'POST /api/position/markedPositions': Endpoint<
    {
      condition: { ids: string[]; type: PositionRecord['type']; toBusiness?: true; status?: string }
      skip?: number
      limit?: number
    },
    ListReply<PositionRecord, PublisherOptions>
  >
  'GET /api/unlike/companyListUnlike': Endpoint<ListQuery<UnlikeRecord>, ListReply<UnlikeRecord, MarkedOptions>>
  'GET /api/unlike/positionList': Endpoint<ListQuery<UnlikeRecord>, ListReply<UnlikeRecord, DismissedOptions>>
  'GET /api/unlike/blackList': Endpoint<
    { condition: { types: UnlikeRecord['type'][]; user: string } } & Page,
    ListReply<UnlikeRecord>
  >
}
