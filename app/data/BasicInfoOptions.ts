import { CodeDictionary } from './CodeDictionary.ts'
import { frozen } from './frozen.ts'
import { i } from './I18n.ts'

const visas = CodeDictionary['1016'].all
const statuses = CodeDictionary['4002'].all

/** Options for a job seeker's basic information. */
export const BasicInfoOptions = frozen({
  sexData: [
    { key: 'M', value: i('男') },
    { key: 'F', value: i('女') },
  ],
  qianzhengData: [
    { key: '1', value: i('有') },
    { key: '2', value: i('无') },
  ],
  passportTypeData: visas.filter(({ key }) => key !== '1001'),
  /** Default for missing or unknown visa types. */
  otherPassPortType: { key: '0011', value: '其他' },
  /** Visa types that count as holding a visa, whether or not it allows work. */
  passportTypeUseData: visas.filter(({ key }) => key !== '0011'),
  japanesePassPortType: { key: '1001', value: '日本国籍' },
  noPassPortType: { key: '1002', value: '' },
  experienceData: [
    { key: '1', value: i('经验者'), extendValue: i('0.5年以上工作经验') },
    { key: '2', value: i('非经验者'), extendValue: i('包括应届/往届/待业') },
  ],
  expStatusData: statuses.filter(({ sort }) => sort === '0002'),
  unExpStatusData: statuses.filter(({ sort }) => sort === '0001'),
  educationData: CodeDictionary['4003'].all,
  educationTypeData: [
    { key: '1', value: '全日制' },
    { key: '2', value: '非全日制' },
  ],
} as const)
