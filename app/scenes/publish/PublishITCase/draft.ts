import { withDefaults } from '#/components/PublishForm/withDefaults'
import type { AnyPosition, ItCasePosition, RecordMeta } from '#contract'

/** What a recruiter writes of an IT case; the rest is the service's, or is added when it is sent. */
export type CaseDraft = Omit<
  ItCasePosition,
  | keyof RecordMeta
  | keyof Pick<ItCasePosition, 'type' | 'status' | 'boss' | 'createBy' | 'company'>
  | keyof Pick<ItCasePosition, 'bonus' | 'note' | 'interviewTimesV2' | 'valid' | 'invalidTime' | 'polishNumber'>
>

export const blank: CaseDraft = {
  name: '',
  detail: [],
  businessField: '',
  workProject: [],
  experience: '',
  workPlace: false,
  interviewTimes: '',
  hireType: '',
  hireTypeV2: [],
  nationality: '',
  remark: [],
  managerAccount: '',
  address: { address: '', number: '' },
  station: '',
  city: '',
  stationGroup: '',
  line: '',
  projectSpace: { lang: [], db: [], os: [], ap: [], framework: [] },
  workPeriod: { from: '', to: '', prolong: false, immediately: true, perennial: true },
  language: { japanese: '', english: '' },
  person: { se: 0, pg: 0, bse: 0, leader: 0 },
  timeWidth: { from: '', to: '' },
  salary: { from: '', to: '' },
  to: { business: true, personal: true },
  discussion: false,
}

/** The record as it is edited: what it lacks is blank, and what it holds beyond this form goes back as it came. */
export const draftOf = ({ projectSpace, ...record }: Partial<AnyPosition>): CaseDraft => ({
  ...withDefaults(blank, record),
  address: withDefaults(blank.address, record.address),
  projectSpace: withDefaults(blank.projectSpace, projectSpace),
  workPeriod: withDefaults(blank.workPeriod, record.workPeriod),
  language: withDefaults(blank.language, record.language),
  person: withDefaults(blank.person, record.person),
  timeWidth: withDefaults(blank.timeWidth, record.timeWidth),
  salary: withDefaults(blank.salary, record.salary),
  to: withDefaults(blank.to, record.to),
})

/** Where a case names categories, and of which group. */
export const categoryRule = {
  businessField: { group: 'Field', ids: ({ businessField }) => businessField },
  japanese: { group: 'Lang/Japanese', ids: ({ language }) => language.japanese },
  english: { group: 'Lang/English', ids: ({ language }) => language.english },
  experience: { group: 'DevExperience', ids: ({ experience }) => experience },
  projectLang: { group: 'Env/DevLang', ids: ({ projectSpace }) => projectSpace.lang },
  projectDB: { group: 'Env/DB', ids: ({ projectSpace }) => projectSpace.db },
  projectOS: { group: 'Env/OS', ids: ({ projectSpace }) => projectSpace.os },
  projectFramework: { group: 'Env/Framework', ids: ({ projectSpace }) => projectSpace.framework },
  projectAP: { group: 'Env/APServer', ids: ({ projectSpace }) => projectSpace.ap },
  workProject: { group: 'WorkProcess', ids: ({ workProject }) => workProject },
} satisfies { [key: string]: { group: string; ids: (data: CaseDraft) => string | string[] } }
export type CategoryKey = keyof typeof categoryRule

export const usedCategories = (data: CaseDraft) => Object.values(categoryRule).flatMap(({ ids }) => ids(data))
