import type { BasicInfoOptions } from '#/data/BasicInfoOptions'
import type { GroupedEntry } from '#/data/CodeDictionary'
import type { CompanyRecord, TagRecord } from '#contract'

export interface Entry {
  readonly key: string
  readonly value: string
}

export type Sex = (typeof BasicInfoOptions.sexData)[number]

/** A tag that the seeker typed has a number for its id until the server gives it one. */
export type SkillTag =
  | (TagRecord & { selected: boolean; addTag?: false })
  | (Pick<TagRecord, 'name' | 'type' | 'position'> & { _id: number; kind: ''; selected: boolean; addTag: true })

/** The page from which somebody has come to sign up. */
export interface Origin {
  name: 'jobSummary' | 'itPosition' | 'companySummary'
  params: object
}

/** Everything that the wizard asks for. Each page adds its own keys. */
export interface UserRegisterData {
  /** What the seeker was looking at before they signed up. */
  origin?: Origin

  name?: string
  sexItem?: Sex
  /** "YYYY-MM-DD", as all days here. */
  birth?: string

  email?: string
  province?: Entry
  /** With an empty key: the province alone. */
  city?: Entry

  jpSelected?: Entry
  enSelected?: Entry

  notInJp?: boolean
  /** "YYYY-M-D"; empty: not in Japan. */
  comeToJapanDate?: string
  yearsInJapan?: string | number
  passportType?: Entry

  /** "1" with experience, "2" without. */
  cIdentity?: Entry
  cIdentityStatus?: GroupedEntry

  /** Empty: no work yet. */
  firstJob?: string

  companyName?: string
  companySelected?: CompanyRecord | null
  /** The company must not see the seeker. */
  isFilterCompany?: boolean
  companyStartTime?: string
  /** "1": until now. */
  companyEndTime?: string
  /** There was no internship. */
  noWorkExpFlag?: boolean
  companyPosition?: Entry
  companyPositionSection?: Entry | null
  companyPositionSkillTagList?: readonly SkillTag[]
  workContent?: string
  autoGenerateResume?: boolean

  maxLevelEducation?: Entry
  maxLevelEducationType?: Entry
  isShowMaxLevelEducationType?: boolean
  educationSchoolName?: string
  educationSubjectName?: string
  educationStartTime?: string
  educationEndTime?: string

  hopePosition?: Entry
  hopePositionSection?: Entry | null
  hopeIndustryList?: readonly Entry[]
  hopeCityList?: readonly Entry[]
  hopeStartSalary?: number
  hopeEndSalary?: number
  agreeSendAttachToB?: boolean
  hopeSkillTagList?: readonly SkillTag[]

  avatar?: string
}

export const hasNoExperience = ({ cIdentity }: UserRegisterData) => cIdentity?.key === '2'
