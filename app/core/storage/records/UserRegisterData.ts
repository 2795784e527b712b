import type { BasicInfoOptions } from '#/data/BasicInfoOptions'
import type { GroupedEntry } from '#/data/CodeDictionary'
import type { CompanyRecord, TagRecord } from '#contract'

export interface Entry {
  readonly key: string
  readonly value: string
}

export type Sex = (typeof BasicInfoOptions.sexData)[number]

/** Unsaved custom tags have a number for their id. */
export type SkillTag =
  | (TagRecord & { selected: boolean; addTag?: false })
  | (Pick<TagRecord, 'name' | 'type' | 'position'> & { _id: number; kind: ''; selected: boolean; addTag: true })

/** Page from which the user came to sign up. */
export interface Origin {
  name: 'jobSummary' | 'itPosition' | 'companySummary'
  params: object
}

/** Data of the registration wizard. Each page adds its own keys. */
export interface UserRegisterData {
  /** Page that the seeker viewed before the sign-up. */
  origin?: Origin

  name?: string
  sexItem?: Sex
  /** "YYYY-MM-DD", like all dates here. */
  birth?: string

  email?: string
  province?: Entry
  /** An empty key means the province alone. */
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
  /** True to hide the seeker from this company. */
  isFilterCompany?: boolean
  companyStartTime?: string
  /** "1": until now. */
  companyEndTime?: string
  /** True without an internship. */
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
