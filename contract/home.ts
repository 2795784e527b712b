import type { BannerRecord } from './banner.ts'
import type { CompanyItem, EmployeeCondition, ItCaseCondition, PositionItem, PublisherOptions } from './jobhunt.ts'
import type { ItCasePosition } from './position.ts'
import type { Endpoint, ListQuery, ListReply, Page, RecordMeta, ResourceApi } from './shapes.ts'

/** The seeker's home tab and its lists. */

type PositionType = '0' | '1' | '2'

/** A way into the positions of some categories. */
export interface PositionGroupRecord extends RecordMeta {
  title: string
  /** File id of the picture. */
  icon: string
  /** Codes of position categories; of an IT group one id of the category list. */
  value: string[]
  show: boolean
  type: PositionType
  /** Of an IT group: by which of the two its cases are found. */
  itCategory?: 'workLanguage' | 'workProject'
}

/** A page of the web that is offered to seekers. */
export interface MoreServiceRecord extends RecordMeta {
  image: string
  title: string
  content: string
  url: string
  show: boolean
  sort: number
}

/** What the person's profile lacks first. */
export interface PerfectPrompt {
  messageDisplay: boolean
  content: string
  buttonDisplay: boolean
  buttonContent: string
  closeButtonDisplay: boolean
  /** The scene that the button opens. */
  pageTo: string
}

/** An IT case with what a row shows of its company and its recruiter. */
export type ItCaseItem = ItCasePosition &
  Partial<Pick<PositionItem, 'companyName' | 'companyStatus' | 'bossAvatar' | 'bossName'>>

interface Banners {
  oneBannerList: Partial<BannerRecord>[]
  twoBannerList: Partial<BannerRecord>[]
  /** How many positions there are in all. */
  totalItems: number
}
type HotPositions = Endpoint<Page, Banners & { positionData: PositionItem[] }>

/** What the list behind a group is narrowed by: that of the job-hunt tab, and the group's categories. */
export type GroupCondition = {
  type: '0' | '1'
  sort: 'recommend' | 'time' | 'salary' | 'distance'
  positions: string[]
  toPersonal: boolean
  workSystem?: string[]
  salary?: string
  /** Without a choice of the person, that of IT cases. */
  customSalary: NonNullable<EmployeeCondition['customSalary']> | ItCaseCondition['customSalary']
} & Pick<EmployeeCondition, 'city' | 'line' | 'station' | 'places' | 'experience' | 'language'>

export interface HomeApi extends ResourceApi<'positionGroup', PositionGroupRecord, 'GET list'> {
  /** Pictures for the asker's first tabs: their `position` says where each belongs, "commercial" means a pop-up. */
  'GET /api/banner/homepage': Endpoint<object, { items: Partial<BannerRecord>[]; totalItems: number }>
  'GET /api/homepage/perfect': Endpoint<object, Partial<PerfectPrompt>>
  'GET /api/homepage/itPerfect': Endpoint<object, Partial<PerfectPrompt>>
  'GET /api/homepage/positionGroupList': Endpoint<ListQuery<PositionGroupRecord>, ListReply<PositionGroupRecord>>
  /** `categorys` names the kinds of IT groups. */
  'GET /api/positionGroup/list': Endpoint<
    ListQuery<PositionGroupRecord & { categorys: PositionGroupRecord['itCategory'][] }>,
    ListReply<PositionGroupRecord>
  >
  'GET /api/homepage/employeeList': HotPositions
  'GET /api/homepage/arbeitList': HotPositions
  'GET /api/homepage/itcaseList': Endpoint<Page, Banners & { items: { itcasePosition: ItCaseItem[] }[] }>
  /** Companies that hire for this kind of work: hot ones, those of the month, and the newest. */
  'GET /api/homepage/info': Endpoint<
    { condition: { type: PositionType } } & Page,
    {
      companyData: CompanyItem[]
      monthCompanyData: CompanyItem[]
      latestCompanyData: CompanyItem[]
      latestCompanyDataCount: number
    }
  >
  'GET /api/homepage/companyList': Endpoint<{ condition: { type: PositionType } } & Page, ListReply<CompanyItem>>
  'GET /api/homepage/moreServiceList': Endpoint<ListQuery<MoreServiceRecord>, ListReply<MoreServiceRecord>>
  'GET /api/position/recommendList': Endpoint<
    { condition: GroupCondition; sort: GroupCondition['sort'] } & Page,
    ListReply<PositionItem, PublisherOptions>
  >
  /** With "homepagePosition" company and recruiter stand in the item itself. */
  'GET /api/position/itRecommendList': Endpoint<
    {
      condition: Partial<ItCaseCondition> & { type: '2' }
      sort: ItCaseCondition['sort']
      searchType: 'allPosition' | 'homepagePosition'
    } & Page,
    ListReply<ItCaseItem, PublisherOptions>
  >
}
