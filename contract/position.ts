import type { CategoryItem } from './category.ts'
import type { AttachResumeEntry } from './resume.ts'
import type { Endpoint, ListQuery, ListReply, MaybeRecord, RecordMeta, RecordQuery, Replacement } from './shapes.ts'
import type { TagRecord } from './tag.ts'

/** "0" published, "1" saved, "2" withdrawn, "3" rejected, "4" under review. Expired is shown as "5" and never stored. */
export type PublishStatus = '0' | '1' | '2' | '3' | '4'

interface PositionBase extends RecordMeta {
  boss: string
  createBy: string
  company: string
  name: string
  status: PublishStatus
  city: string
  station: string
  stationGroup: string
  line: string
  address: { address: string; number: string }
  discussion: boolean
  /** Marked as well paid in the lists. */
  bonus: boolean
  /** Why the review refused it; only its owner sees it. */
  note: string
  experience: string
  interviewTimes: string
  interviewTimesV2?: string
  hireType: string
  hireTypeV2: string[]
  language: { japanese: string; english: string }
  /** 0: no longer valid. */
  valid: 0 | 1
  invalidTime: string
  polishNumber: number
}

/** A full-time position ("0") or an hourly job ("1"). */
export interface JobPosition extends PositionBase {
  type: '0' | '1'
  positionType: string
  salary: { from: number; to: number }
  workSystem?: string
  addressMap: string
  location: { lat: number | string; lng: number | string }
  distance: number | string
  jobContent: string
  requirements: string
  worktime: string
  persons: string
  recruitWay: string
  other: string
  tags: { id: string; type: 'skill' | 'holiday' | 'welfare' }[]
  /** Of an engineer's position alone; the lists hold codes. */
  project?: string
  projectArea?: string
  projectPhase?: string
  projectTime?: string
  projectSpace?: { lang?: string[]; db?: string[]; tool?: string[]; framework?: string[] }
}

/** An IT case; ids name entries of the category list. */
export interface ItCasePosition extends PositionBase {
  type: '2'
  detail: string[]
  businessField: string
  workProject: string[]
  workPlace: boolean
  nationality: string
  remark: string[]
  managerAccount: string
  projectSpace: { lang: string[]; db: string[]; os: string[]; ap: string[]; framework: string[] }
  workPeriod: { from: string; to: string; prolong: boolean; immediately: boolean; perennial: boolean }
  person: { se: number; pg: number; bse: number; leader: number }
  timeWidth: { from: number | ''; to: number | '' }
  salary: { from: string | number; to: string | number }
  /** Offered to partner companies, to single engineers, or to both. */
  to: { business: boolean; personal: boolean }
}

export type PositionRecord = JobPosition | ItCasePosition
/** The fields of every kind side by side, for conditions and changes. */
export type AnyPosition = Omit<JobPosition, 'type' | 'salary' | 'projectSpace'> &
  Omit<ItCasePosition, 'type' | 'salary' | 'projectSpace'> & {
    type: PositionRecord['type']
    projectSpace: Partial<ItCasePosition['projectSpace']> & JobPosition['projectSpace']
    salary: { from: string | number; to: string | number }
  }

/** Empty when the action is allowed; else a text to show and, maybe, a scene that helps. */
export interface PublishRemind {
  remind?: string
  toPage?: string
  param?: Record<string, unknown>
}

export interface RecommendRequest {
  data: {
    userId: string
    viewData: unknown[]
    searchData: unknown[]
    communicateData: unknown[]
    recommendPositionList: { _id: string; time: number; recommendTime: number }[]
    lastRecommendTime: number
  }
}

interface Recommended {
  /** False: an IT case that the seeker cannot take up before the IT resume says when work can start. */
  clickable?: boolean
  companyName?: string
  bossName?: string
  bossAvatar?: string
}
export type RecommendedPosition =
  | (JobPosition & Recommended & { skillTags?: { name?: string }[] })
  | (ItCasePosition & Recommended & { projectSpace: { langInfo?: { value?: string }[] } })

export interface RecommendReply {
  data: RecommendedPosition[]
  resume: { attach?: AttachResumeEntry[] }
  codeData: { code?: string; data?: { deleteTime: number } }
}

type OfPosition = 'createBy' | 'bonus' | 'note' | 'interviewTimesV2' | 'valid' | 'invalidTime' | 'polishNumber'
/** What a recruiter writes of an IT case. */
export type WrittenCase = Replacement<ItCasePosition, OfPosition | 'hireTypeV2'>
/** What a recruiter writes of a position. Only a full-time one has an `experience`, only an hourly one a `workSystem`. */
export type WrittenPosition = Replacement<JobPosition, OfPosition | 'experience' | 'workSystem' | 'location'>

/** A save with the categories that the person typed: those in use, and the ids of those that are no longer. */
export type SaveWithCategories<T> = { id?: string; data: T; datas: CategoryItem[]; removeIds: string[] }

/** Words of a condition that are no fields. */
interface PositionWords {
  bossId: string
  companys: string[]
  positionStatus: string[]
  toBusiness: boolean
  /** The same, spelled as one of the screens asks. */
  tobusiness: boolean
  toPersonal: boolean
}
type PositionQuery = ListQuery<AnyPosition & PositionWords>
type PositionList = Endpoint<PositionQuery, ListReply<AnyPosition>>

/** With the tags that it names. */
type TaggedPosition = MaybeRecord<AnyPosition> & { options?: { tag?: { [id: string]: Partial<TagRecord> } } }

export interface PositionApi {
  'GET /api/position/get': Endpoint<RecordQuery<AnyPosition>, TaggedPosition>
  'POST /api/position/add': Endpoint<{ data: WrittenPosition }, AnyPosition>
  'POST /api/position/update': Endpoint<{ id: string; data: WrittenPosition }, MaybeRecord<AnyPosition>>
  'GET /api/position/list': PositionList
  'POST /api/position/list': PositionList
  /** Those of the recruiter who asks, in every state; with the status "5" those that have expired. */
  'GET /api/position/listByProfile': Endpoint<PositionQuery, ListReply<PositionRecord>>
  /** An `invalidTime` asks for what is still open then. */
  'GET /api/position/count': Endpoint<PositionQuery, number>
  /** Adds an IT case, or changes it when there is an `id`. */
  'POST /api/position/itCaseUpsert': Endpoint<SaveWithCategories<WrittenCase>, unknown>
  'POST /api/position/updateStatus': Endpoint<{ id: string; data: { status: PublishStatus } }, Partial<AnyPosition>>
  'PUT /api/position/updateAt': Endpoint<{ id: string; data: object }, unknown>
  /** False when the seeker has blocked the position or its company. After a scan: whose it is, or a refusal. */
  'GET /api/position/canAccess': Endpoint<
    { position: string } | { id: string; kind: 'scan' },
    boolean | { isSelf: boolean }
  >
  'POST /api/position/recommendPosition': Endpoint<RecommendRequest, RecommendReply>
}
