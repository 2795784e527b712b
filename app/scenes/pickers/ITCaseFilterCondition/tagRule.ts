/** Layout of a group of categories in a picker. */
export interface TagRuleSection {
  readonly title: string
  readonly group: string
  /** Chips per line. */
  readonly col: 1 | 2 | 3 | 4
  readonly showTitle?: boolean
  /** The title shows the number of selected entries and toggles the section. */
  readonly showMore?: boolean
  /** Single choice within the group. */
  readonly radio?: boolean
  /** Allows a custom entry. */
  readonly showCustomBtn?: boolean
  readonly padding?: boolean
  /** Higher chips, whose text shrinks to fit. */
  readonly height?: '50'
}

const own = { showCustomBtn: true } as const
const field = { showTitle: true, radio: true } as const
const unfolding = { showTitle: true, showMore: true } as const
const phases = { title: '作業工程', group: 'WorkProcess', col: 3 } as const

/** Sections for each type of picker. */
export const tagRule = {
  english: [{ title: '英語レベル', group: 'Lang/English', col: 3, radio: true, ...own }],
  projectLang: [{ title: '開発言語', group: 'Env/DevLang', col: 4, ...own }],
  projectDB: [{ title: 'DB', group: 'Env/DB', col: 2, ...own }],
  projectOS: [{ title: 'OS', group: 'Env/OS', col: 3, ...own }],
  projectFramework: [{ title: 'Framework', group: 'Env/Framework', col: 3, ...own }],
  projectAP: [{ title: 'APサーバ', group: 'Env/APServer', col: 3, ...own }],
  japanese: [{ title: '日本語レベル', group: 'Lang/Japanese', col: 3, radio: true, ...own }],
  nationality: [{ title: '国籍', group: 'TalentNationality', col: 3, radio: true, ...own }],
  businessField: [
    { title: '開発', group: 'Field/Dev', col: 4, ...field },
    { title: 'インフラ', group: 'Field/Infra', col: 3, ...field },
    { title: '自定義', group: 'Field/Custom', col: 4, ...field, ...own, padding: true },
  ],
  japaneseQualify: [{ title: '日本語資格', group: 'Lang/JapaneseQualify', col: 3, radio: true, ...own }],
  workProject: [{ ...phases, ...own }],
  workProcess: [{ ...phases, ...own, title: '工程経験' }],
  englishQualification: [{ title: '英語資格', group: 'Lang/EnglishQualify', col: 3, ...own }],
  developEnvironment: [
    { title: 'OS', group: 'Env/OS', col: 4, ...unfolding, ...own },
    { title: 'DB', group: 'Env/DB', col: 3, ...unfolding, ...own },
    { title: 'Framework', group: 'Env/Framework', col: 3, ...unfolding, ...own },
    { title: 'APサーバ', group: 'Env/APServer', col: 3, ...unfolding, ...own },
    { title: '開発言語', group: 'Env/DevLang', col: 4, ...unfolding, ...own },
  ],
  skillQualification: [
    { title: 'インフラ - AWS資格', group: 'Qualify/Infra/AWS', col: 2, ...unfolding, height: '50' },
    { title: 'インフラ - Cisco資格', group: 'Qualify/Infra/Cisco', col: 3, ...unfolding },
    { title: 'Salesforce資格', group: 'Qualify/Salesforce', col: 1, ...unfolding },
    { title: 'Azure資格', group: 'Qualify/Azure', col: 1, ...unfolding },
    { title: 'SAP モジュール', group: 'Qualify/SAPModule', col: 3, ...unfolding },
    { title: 'Oracle DBA', group: 'Qualify/OracleDBA', col: 2, ...unfolding, height: '50' },
    { title: 'JAVA', group: 'Qualify/JAVA', col: 1, ...unfolding },
    { title: 'その他', group: 'Qualify/Other', col: 2, ...unfolding },
  ],
  projectExperience: [{ title: '役割分担', group: 'Role', col: 3, showTitle: true, ...own }],
  workProjectForSearch: [phases],
  japaneseForSearch: [{ title: '日本語', group: 'Lang/Japanese', col: 3 }],
} as const satisfies Record<string, readonly TagRuleSection[]>

export type PickerType = keyof typeof tagRule
