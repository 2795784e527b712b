import type { PublisherOptions } from './jobhunt.ts'
import type { ItCasePosition } from './position.ts'
import type { Endpoint, ListQuery, ListReply, Page, UsageQuota } from './shapes.ts'
import type { ItTalentRecord } from './talent.ts'

/** What a talent says of whoever looks at it. */
interface TalentViewer {
  isMark: boolean
  /** Nothing has been said about this talent yet. */
  isFirstChat: boolean
  /** The talents that the two have talked about. */
  chatItTalents: string[]
  /** The viewer's own name for the recruiter. */
  remarkName: string
}

export interface TalentDetailReply extends TalentViewer {
  data: ItTalentRecord & { options: PublisherOptions }
  /** How often it can still be refreshed today; 0 for everybody but its owner. */
  polishNumber: number
}

/** An engineer and the recruiter who offers them in words, for a shared picture. */
export interface ItTalentShareImageParams {
  _id: string
  name: string
  avatar: string
  age: string
  id: string
  sex: string
  nationality: string
  projectLang: string
  db: string
  os: string
  framework: string
  ap: string
  workProject: string
  japanese: string
  english: string
  experience: string
  yearsInJapan: string
  startWorkMonth: string
  station: string
  salary: string
  qualification: string
  role: string
  personPr: readonly string[]
  remark: readonly string[]
  bossName: string
  bossCompany: string
  bossPosition: string
  bossAvatar: string
  bossPhone: string
  bossEmail: string
  bossWechatId: string
}

/** What narrows the list of the cases that partners offer; "100" and what is empty set no limit. */
export interface PartnerCaseCondition {
  city: string
  line: string[]
  station: string[]
  language: string[]
  experience: string[]
  workLanguage: string[]
  workProject?: string[]
  startTime: string
  customSalary?: { salaryValue: string[]; show: boolean }
}

/** Words of a condition that are no fields. */
interface TalentWords {
  /** A part of the name. */
  keyword: string
  nowTime: 'now'
}
/** Of what somebody has marked: "0" leaves out what has expired, "5" is that alone. */
interface Marked {
  ids: string[]
  status?: string
}
type Talents = ListReply<ItTalentRecord, PublisherOptions>

/** What companies show each other: IT cases, and engineers for them. */
export interface PartnersApi {
  /** How much partners have published or renewed today. */
  'GET /api/b2b/updates': Endpoint<object, { itcase: number; ittalent: number }>
  'GET /api/position/itCaseListFromSearchResume': Endpoint<
    { condition: PartnerCaseCondition & { searchName: string; business: true }; sort: 'time' } & Page,
    ListReply<ItCasePosition, PublisherOptions>
  >
  'GET /api/itTalent/list': Endpoint<ListQuery<ItTalentRecord & TalentWords>, Talents>
  'GET /api/itTalent/markedItTalents': Endpoint<{ condition: Marked } & Page, Talents>
  'GET /api/itTalent/detail': Endpoint<{ talentId: string; user?: string }, TalentDetailReply>
  /** Draws a picture for sharing and answers its file id. */
  'POST /api/itTalent/image': Endpoint<
    /** One of the screens sends all that it also puts on a card. */
    ItTalentShareImageParams & { bossId?: string; time?: string; projectLanguage?: string },
    string
  >
  /** How often the talent can still be refreshed today. */
  'POST /api/userAccessLog/getTalentPolishNum': Endpoint<
    { user: string; talentId: string; polishUpdate: boolean },
    UsageQuota
  >
}
