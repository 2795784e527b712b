import type { BannerRecord } from './banner.ts'
import type { PublisherOptions } from './jobhunt.ts'
import type { Endpoint, ListQuery, ListReply, Page, UsageQuota } from './shapes.ts'
import type { SnapshotRecord } from './snapshot.ts'
import type { ItTalentRecord } from './talent.ts'

/**
 * Filter of a recruiter's candidate search. Fields hold the codes of the records that they filter; missing or empty ones set
 * no limit.
 */
export interface CandidateCondition {
  /** Only these people, such as those whom the recruiter has marked. */
  user?: string[]
  type?: string
  position?: string
  isNotFilterPerson?: boolean
  notFilterAge?: boolean
  language?: string[]
  english?: string
  experience?: string[]
  customExperience?: { experienceFrom?: string | number; experienceTo?: string | number }
  /** A key of list 2001. */
  salary?: string
  customSalary?: { salaryFrom?: string | number; salaryTo?: string | number }
  /** Ids of skill tags. */
  keyword?: string[]
  sex?: string
  ageFrom?: number | string
  ageTo?: number | string
  degree?: string[]
  /** "1": visa holders only. */
  visaType?: string
  city?: string
  cityName?: string
  status?: string[]
  searchContent?: string
  positionName?: string
  kind?: string
}

/** Filter of an engineer search; ids refer to the category list. */
export interface EngineerCondition {
  user?: string[]
  type?: string
  sort?: string
  itcase?: string | null
  experience?: string[]
  language?: string[]
  workLanguage?: string[]
  workProject?: string[]
  role?: string[]
  qualify?: string[]
  startTime?: string
  sex?: string
  ageStart?: number | string
  ageEnd?: number | string
  visaType?: string
  /** Languages of the recruiter's own case: the best matches come first. */
  sortProjectLang?: string[]
  sortWorkProject?: string[]
  searchContent?: string
}

type Order = 'time' | 'recommend'
type Candidates = ListReply<SnapshotRecord>

/** A page of the service's web site that a screen offers, by the screen's number. */
export interface WebEntryRecord {
  index: number
  name: string
  url: string
  appTitle: string
  shareTitle: string
  shareDescription: string
  shareImg: string
}

export interface CandidatesApi {
  'POST /api/user/recommend': Endpoint<{ condition: CandidateCondition; sort?: Order } & Page, Candidates>
  'GET /api/user/recommend': Endpoint<{ condition: CandidateCondition } & Page, Candidates>
  'POST /api/user/arbeitRecommend': Endpoint<
    { condition: CandidateCondition; fetchSkip: { stationSkip?: number }; sort?: Order } & Page,
    ListReply<SnapshotRecord, { chanel?: { lines?: string[] } }> & { fetchSkip: { stationSkip?: number } }
  >
  /** Echoes the sort order, so that the app can drop a late reply. */
  'POST /api/user/itRecommend': Endpoint<
    { condition: EngineerCondition; sort?: Order; filter?: boolean } & Page,
    Candidates & { sort: string }
  >
  'POST /api/itTalent/recommend': Endpoint<
    { condition: EngineerCondition & { boss?: string; salary?: string }; sort?: 'time' } & Page,
    ListReply<ItTalentRecord, PublisherOptions>
  >
  /** Minutes after a sign-in during which a user counts as active. */
  'POST /api/user/getActiveTime': Endpoint<object, number>
  'POST /api/userAccessLog/getSearchNum': Endpoint<{ user: string; searchUpdate: boolean }, UsageQuota>
  'GET /api/commercial/list': Endpoint<ListQuery<BannerRecord>, ListReply<Partial<BannerRecord>>>
  'GET /api/toWebview/get': Endpoint<{ condition: { index: number } }, Partial<WebEntryRecord>>
  'GET /api/user/checkRecruit': Endpoint<
    object,
    { remind?: string; button?: string; toPage?: string; param?: Record<string, unknown> }
  >
  'POST /api/tag/getKeyword': Endpoint<object, { kind: string; tags: { id: string; name: string }[] }[]>
  /** Geocodes an address, or returns the map around a point. Unknown addresses are refused. */
  'GET /api/position/address': Endpoint<
    { address: string } | { latAndLng: { lat: number | string; lng: number | string } },
    { location: { lat: number; lng: number }; map: string }
  >
  /** Default logo of a new company. */
  'GET /api/company/avatar': Endpoint<object, string>
}
