import type { CompanyRecord } from './company.ts'
import type { RecruiterSummary } from './corp.ts'
import type { PublisherOptions } from './jobhunt.ts'
import type { MarkRecord } from './mark.ts'
import type { AnyPosition, PositionRecord } from './position.ts'
import type { AttachResumeEntry } from './resume.ts'
import type { Endpoint, ListQuery, ListReply, Page } from './shapes.ts'
import type { UnlikeRecord } from './unlike.ts'
import type { ServerUser } from './user.ts'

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

/** What the marks and blocks of a page are about; what is gone or closed is missing. */
export interface MarkedOptions {
  [kind: string]: { [id: string]: unknown }
  company: { [id: string]: Partial<CompanyRecord> }
}
export interface DismissedOptions extends MarkedOptions {
  position: { [id: string]: Partial<AnyPosition> }
  user: { [id: string]: Partial<ServerUser> }
}

export interface ProfileApi {
  /** A seeker asks for "position", a recruiter for "employee". */
  'GET /api/analyse/summary': Endpoint<
    { condition: { type: 'position' | 'employee' } },
    Partial<AnalyseSummary & RecruiterSummary>
  >
  /** Where the app is rated; `errMsg` says why it cannot be. */
  'GET /api/user/getAppStoreUrl': Endpoint<object, { errMsg: string; url: string }>
  'GET /api/mark/companyList': Endpoint<ListQuery<MarkRecord>, ListReply<MarkRecord, MarkedOptions>>
  /**
   * Of the positions with these ids, those of one type that are open or that the seeker is invited to. A recruiter, who
   * asks for what is offered to partners, gets what they have marked in every state, or in one: "0" leaves out what has
   * expired, "5" is that alone.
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
