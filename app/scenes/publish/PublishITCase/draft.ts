import { withDefaults } from '#/components/PublishForm/withDefaults'
import type { AnyPosition, ItCasePosition, RecordMeta } from '#contract'

/** Fields of an IT case that the form edits; the others belong to the service or are added when saving. */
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

/** The record for editing: missing fields are blank, unknown ones are returned unchanged. */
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

/** Fields with categories, and their groups. */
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
