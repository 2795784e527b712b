import type { BannerRecord } from './banner.ts'
import type { CompanyItem, EmployeeCondition, ItCaseCondition, PositionItem, PublisherOptions } from './jobhunt.ts'
import type { ItCasePosition } from './position.ts'
import type { Endpoint, FixedRecord, ListQuery, ListReply, Page, ResourceApi } from './shapes.ts'

/** Endpoints of the seeker's home tab and its lists. */

type PositionType = '0' | '1' | '2'

/** A tile that opens the positions of some categories. */
export interface PositionGroupRecord extends FixedRecord {
  title: string
  /** File id of the picture. */
  icon: string
  /** Codes of position categories; for an IT group one id of the category list. */
  value: string[]
  show: boolean
  type: PositionType
  /** For IT groups: the field by which its cases are found. */
  itCategory?: 'workLanguage' | 'workProject'
}

/** A web page offered to seekers. */
export interface MoreServiceRecord extends FixedRecord {
  image: string
  title: string
  content: string
  url: string
  show: boolean
  sort: number
}

/** The first thing missing in the user's profile. */
export interface PerfectPrompt {
  messageDisplay: boolean
  content: string
  buttonDisplay: boolean
  buttonContent: string
  closeButtonDisplay: boolean
  /** The scene that the button opens. */
  pageTo: string
}

/** An IT case with the company and recruiter that its row shows. */
export type ItCaseItem = ItCasePosition &
  Partial<Pick<PositionItem, 'companyName' | 'companyStatus' | 'bossAvatar' | 'bossName'>>

interface Banners {
  oneBannerList?: Partial<BannerRecord>[]
  twoBannerList?: Partial<BannerRecord>[]
  /** Total number of positions. */
  totalItems: number
}
type HotPositions = Endpoint<Page, Banners & { positionData?: PositionItem[] }>

/** Filter of the list behind a group: the one of the job-hunt tab, and the group's categories. */
export type GroupCondition = {
  type: '0' | '1'
  sort: 'recommend' | 'time' | 'salary' | 'distance'
  positions: string[]
  toPersonal: boolean
  workSystem?: string[]
  salary?: string
  /** Defaults to the salary filter of IT cases. */
  customSalary: NonNullable<EmployeeCondition['customSalary']> | ItCaseCondition['customSalary']
} & Pick<EmployeeCondition, 'city' | 'line' | 'station' | 'places' | 'experience' | 'language'>

export interface HomeApi extends ResourceApi<'positionGroup', PositionGroupRecord, 'GET list'> {
  /** Pictures for the user's first tabs: `position` names the place, "commercial" is a pop-up. */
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
  'GET /api/homepage/itcaseList': Endpoint<Page, Banners & { items: { itcasePosition?: ItCaseItem[] }[] }>
  /** Companies that hire for this kind of work: hot ones, those of the month, and the newest. */
  'GET /api/homepage/info': Endpoint<
    { condition: { type: PositionType } } & Page,
    {
      companyData?: CompanyItem[]
      monthCompanyData?: CompanyItem[]
      latestCompanyData?: CompanyItem[]
      latestCompanyDataCount: number
    }
  >
  'GET /api/homepage/companyList': Endpoint<{ condition: { type: PositionType } } & Page, ListReply<CompanyItem>>
  'GET /api/homepage/moreServiceList': Endpoint<ListQuery<MoreServiceRecord>, ListReply<MoreServiceRecord>>
  'GET /api/position/recommendList': Endpoint<
    { condition: GroupCondition; sort: GroupCondition['sort'] } & Page,
    ListReply<PositionItem, PublisherOptions>
  >
  /** With "homepagePosition" the item itself contains company and recruiter. */
  'GET /api/position/itRecommendList': Endpoint<
    {
      condition: Partial<ItCaseCondition> & { type: '2' }
      sort: ItCaseCondition['sort']
      searchType: 'allPosition' | 'homepagePosition'
    } & Page,
    ListReply<ItCaseItem, PublisherOptions>
  >
}
