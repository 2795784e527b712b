import { pick } from 'es-toolkit/object/pick'
import { withDefaults } from '#/components/PublishForm/withDefaults'
import { CONST, i } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import type { JobPosition } from '#contract'

export type TagKind = JobPosition['tags'][number]['type']
/** Kinds of tags in the order of the record. */
export const tagKinds: readonly TagKind[] = ['skill', 'holiday', 'welfare']

/** Fields of a position that the form edits; the others are added when saving. */
export const blank = {
  name: '',
  positionType: '',
  experience: '',
  workSystem: '',
  language: { japanese: '', english: '' },
  salary: undefined as JobPosition['salary'] | undefined,
  discussion: false,
  address: { address: '', number: '' },
  addressMap: '',
  location: undefined as JobPosition['location'] | undefined,
  city: '',
  station: '',
  stationGroup: '',
  line: '',
  jobContent: '',
  requirements: '',
  worktime: '',
  persons: '',
  hireType: '',
  hireTypeV2: [] as string[],
  interviewTimes: '',
  recruitWay: '',
  other: '',
  project: '',
  projectArea: '',
  projectPhase: '',
  projectTime: '',
  projectSpace: { lang: [], db: [], framework: [], tool: [] } as NonNullable<JobPosition['projectSpace']>,
  tags: [] as JobPosition['tags'],
}
export type Draft = typeof blank

/** The record for editing: missing fields are blank, others are left out. */
export const draftOf = (record: Partial<JobPosition>): Draft => {
  const known = pick(record, Object.keys(blank) as (keyof typeof record)[]) as Partial<Draft>
  const draft = withDefaults(blank, known)
  return {
    ...draft,
    address: withDefaults(blank.address, record.address),
    language: withDefaults(blank.language, record.language),
    projectSpace: withDefaults(blank.projectSpace, record.projectSpace),
    interviewTimes: record.interviewTimesV2 || draft.interviewTimes,
  }
}

export const hireTypesOf = ({ hireType, hireTypeV2 }: Pick<Draft, 'hireType' | 'hireTypeV2'>) =>
  hireTypeV2.length ? hireTypeV2 : [hireType].filter(Boolean)

const names = (list: '1002' | '1003' | '1004' | '1005', keys: readonly string[] = []) =>
  keys.map(key => CodeDictionary[list].text(key)).join(',')

/** Summary of a position's description on one line. */
export const summaryOf = (draft: Draft, hireTypes: string) => {
  const { lang, db, framework, tool } = draft.projectSpace ?? {}
  const ofEngineers = [
    ['案件名称', draft.project],
    ['业务领域', draft.projectArea],
    ['项目阶段', draft.projectPhase],
    ['项目期间', draft.projectTime],
    ['开发语言', names('1002', lang)],
    ['数据库', names('1003', db)],
    ['框架', names('1005', framework)],
    ['工具', names('1004', tool)],
  ]
  const ofAll = [
    ['工作内容', draft.jobContent],
    ['应聘资格', draft.requirements],
    ['工作时间', draft.worktime],
    ['募集人数', draft.persons],
    ['雇佣形式', hireTypes],
    ['面谈回数', CodeDictionary['1015'].text(draft.interviewTimes)],
    ['应聘方法', draft.recruitWay],
    ['其他', draft.other],
  ]
  const isEngineer = CONST.IT_POSITION.some(key => key === draft.positionType)
  return [...(isEngineer ? ofEngineers : []), ...ofAll]
    .filter(([, text]) => text)
    .map(([label = '', text]) => `${i(label)}: ${text}`)
    .join(' ')
}
