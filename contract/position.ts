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
  /** PrefectureTable, such as "130001". */
  city: string
  /** StationTable, such as "1130208", with the `group` and `line` that stand there. */
  station: string
  stationGroup: string
  line: string
  address: { address: string; number: string }
  discussion: boolean
  /** Shown with a gift mark in the lists: well paid. */
  bonus: boolean
  /** Reason for the rejection by the review; only for the owner. */
  note?: string
  interviewTimes: string
  interviewTimesV2?: string
  hireType: string
  hireTypeV2: string[]
  language: { japanese: string; english: string }
  /** 0: no longer valid. */
  valid: 0 | 1
  invalidTime: string
  polishNumber?: number
}

/**
 * A full-time position ("0") or an hourly job ("1"). `language` holds codes as in a resume, `interviewTimes` one of list
 * 1015, such as "1010", and `hireType` one of list 1011, such as "0001", or for hourly jobs of list 1021.
 */
export interface JobPosition extends PositionBase {
  type: '0' | '1'
  /** PositionLeafTable, such as "1306". */
  positionType: string
  /**
   * In 万円 a month, from 10 to 100, or in yen an hour, from 500 to 1500. The negative lowest amount means at most that,
   * and 9999 more than the highest.
   */
  salary: { from: number; to: number }
  /**
   * Only full-time ones have an `experience` (list 1010, such as "0003"), only hourly ones a `workSystem` (list 2002, such
   * as "0003").
   */
  experience?: string
  workSystem?: string
  /** File id of a map. */
  addressMap?: string
  location: { lat: number | string; lng: number | string }
  distance: number | string
  jobContent: string
  requirements: string
  worktime: string
  persons: string
  recruitWay: string
  other: string
  tags: { id: string; type: 'skill' | 'holiday' | 'welfare' }[]
  /** Only for positions of engineers; the lists hold codes. */
  project?: string
  projectArea?: string
  projectPhase?: string
  projectTime?: string
  projectSpace?: { lang?: string[]; db?: string[]; tool?: string[]; framework?: string[] }
}

/** An IT case; ids refer to the category list. */
export interface ItCasePosition extends PositionBase {
  type: '2'
  experience: string
  detail: string[]
  businessField: string
  workProject: string[]
  workPlace: boolean
  nationality: string
  remark: string[]
  managerAccount?: string
  projectSpace: { lang: string[]; db: string[]; os: string[]; ap: string[]; framework: string[] }
  workPeriod: { from: string; to: string; prolong: boolean; immediately: boolean; perennial: boolean }
  person: { se: number; pg: number; bse: number; leader: number }
  timeWidth: { from: number | ''; to: number | '' }
  salary: { from: string | number; to: string | number }
  /** Target group: partner companies, single engineers, or both. */
  to: { business: boolean; personal: boolean }
}

export type PositionRecord = JobPosition | ItCasePosition
/** Union of the fields of all kinds, for conditions and updates. */
export type AnyPosition = Omit<JobPosition, 'type' | 'salary' | 'projectSpace'> &
  Omit<ItCasePosition, 'type' | 'salary' | 'projectSpace'> & {
    type: PositionRecord['type']
    projectSpace: Partial<ItCasePosition['projectSpace']> & JobPosition['projectSpace']
    salary: { from: string | number; to: string | number }
  }

/** Refusal of an action: a text to show and maybe a scene that helps. Empty if the action is allowed. */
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
  /** False: an IT case, while the seeker's IT resume has no `itStartTime`. */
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
/** Body of an IT case that a recruiter saves. */
export type WrittenCase = Replacement<ItCasePosition, OfPosition | 'hireTypeV2'>
/**
 * Body of a position that a recruiter saves. Only full-time ones have an `experience`, only hourly ones a `workSystem`.
 */
export type WrittenPosition = Replacement<JobPosition, OfPosition | 'experience' | 'workSystem' | 'location'> &
  Required<Pick<JobPosition, 'addressMap'>>

/** Body of a save with typed categories: `datas` are in use, `removeIds` no longer. */
export type SaveWithCategories<T> = { id?: string; data: T; datas: CategoryItem[]; removeIds: string[] }

/** Search parameters that are not fields of the record. */
interface PositionWords {
  bossId: string
  companys: string[]
  /** "0": published and not expired. */
  positionStatus: string[]
  toBusiness: boolean
  /** Alias of `toBusiness`, as one screen spells it. */
  tobusiness: boolean
  toPersonal: boolean
}
type PositionQuery = ListQuery<AnyPosition & PositionWords>
type PositionList = Endpoint<PositionQuery, ListReply<PositionRecord & Partial<AnyPosition>>>

/** A position, joined with its tags. */
type TaggedPosition = MaybeRecord<AnyPosition> & { options?: { tag?: { [id: string]: Partial<TagRecord> } } }

export interface PositionApi {
  /** Guests may read it, too. */
  'GET /api/position/get': Endpoint<RecordQuery<AnyPosition>, TaggedPosition>
  'POST /api/position/add': Endpoint<{ data: WrittenPosition }, AnyPosition>
  'POST /api/position/update': Endpoint<{ id: string; data: WrittenPosition }, MaybeRecord<AnyPosition>>
  'GET /api/position/list': PositionList
  'POST /api/position/list': PositionList
  /**
   * The requesting recruiter's own positions, in every state; the status "5" returns expired ones. Whole records: the app
   * looks here for a position whose reply was lost, and otherwise adds it twice.
   */
  'GET /api/position/listByProfile': Endpoint<PositionQuery, ListReply<PositionRecord>>
  /** `invalidTime` counts those still open at that time. */
  'GET /api/position/count': Endpoint<PositionQuery, number>
  /** Creates an IT case, or updates it if there is an `id`. */
  'POST /api/position/itCaseUpsert': Endpoint<SaveWithCategories<WrittenCase>, unknown>
  'POST /api/position/updateStatus': Endpoint<{ id: string; data: { status: PublishStatus } }, Partial<AnyPosition>>
  'PUT /api/position/updateAt': Endpoint<{ id: string; data: object }, unknown>
  /** False if the seeker has blocked the position or its company. After a scan: if it is one's own, or a refusal. */
  'GET /api/position/canAccess': Endpoint<
    { position: string } | { id: string; kind: 'scan' },
    boolean | { isSelf: boolean }
  >
  'POST /api/position/recommendPosition': Endpoint<RecommendRequest, RecommendReply>
}
