/** Texts of the fields on detail pages. A new field needs a row here. */
import { appModel } from '#/core/store/AppModel'
import { SYSTEM } from '#/data/codes'
import { server } from '#/testing/server'
import type { ItCasePosition } from '#contract'
import type { Candidate } from './candidate/shared/CandidateModel'
import { personInWords } from './candidate/shared/words'
import { caseItems } from './detail/ITPosition/caseItems'
import { positionWords } from './detail/JobSummary/positionWords'
import { partnerCaseRow } from './resource/shared/partnerCases'
import { talentInWords } from './resource/shared/talentFields'

const groups = {
  bank: 'Field',
  java: 'Env/DevLang',
  oracle: 'Env/DB',
  linux: 'Env/OS',
  spring: 'Env/Framework',
  tomcat: 'Env/APServer',
  three: 'DevExperience',
  n1: 'Lang/Japanese',
  e1: 'Lang/English',
  twice: 'interview',
  contract: 'EmploymentStatus',
  any: 'ForeignNationality',
  leader: 'Role',
  plan: 'WorkProcess',
  build: 'WorkProcess',
}
const categories = Object.entries(groups).map(([categoryId, group], sort) => ({
  categoryId,
  group,
  sort,
  value: categoryId.toUpperCase(),
  createBy: SYSTEM,
}))
const environment = { db: ['oracle'], os: ['linux'], framework: ['spring'], ap: ['tomcat'] }

beforeEach(() => {
  // The texts depend on the present year and on ages.
  jest.useFakeTimers({ now: new Date(2026, 5, 15), advanceTimers: true })
  server.answers['/api/category/list'] = { items: categories, totalItems: categories.length }
})

test('caseItems() shows all fields of an IT case, and its internal number only to the recruiter', async () => {
  const itCase = {
    _id: 'case',
    type: '2',
    createBy: 'me',
    businessField: 'bank',
    workProject: ['plan'],
    experience: 'three',
    projectSpace: { lang: ['java'], ...environment },
    language: { japanese: 'n1', english: 'e1' },
    workPeriod: { from: '202701', to: '202712', prolong: false, immediately: false, perennial: false },
    person: { se: 1, pg: 2, bse: 3, leader: 4 },
    timeWidth: { from: 140, to: 180 },
    hireTypeV2: ['contract'],
    interviewTimes: 'twice',
    nationality: 'any',
    salary: { from: 60, to: 80 },
    managerAccount: 'K-77',
    remark: ['服装自由'],
    station: '1130101',
    city: '130001',
  } as unknown as ItCasePosition
  const seenBy = async (_id: string) => {
    appModel.user = { _id, setting: { identity: 'recruit' } }
    const said = await caseItems(itCase)
    return Object.fromEntries(said.map(({ key, caseContent }) => [key, caseContent]))
  }
  const lines = {
    businessField: 'BANK',
    devLang: 'JAVA',
    DB: 'ORACLE',
    OS: 'LINUX',
    FW: 'SPRING',
    AP: 'TOMCAT',
    project: 'PLAN',
    period: '2027年1月〜12月',
    experience: 'THREE',
    workPlace: '東京駅',
    japanese: 'N1',
    english: 'E1',
    persons: '合計10人（Leader4人、BSE3人、SE1人、PG2人）',
    interviewTimes: 'TWICE',
    timeWidth: '140H〜180H',
    hireType: 'CONTRACT',
    nationality: 'ANY',
    salary: '60万〜80万',
    remark: ['服装自由'],
  }
  expect(await seenBy('me')).toEqual({ ...lines, '': 'K-77' })
  expect(await seenBy('partner')).toEqual(lines)
})

test('talentInWords() returns the texts of all fields of an offered engineer', async () => {
  const engineer = {
    projectLang: ['java'],
    ...environment,
    workProject: ['plan'],
    japanese: 'n1',
    english: 'e1',
    experience: 8,
    yearsInJapan: 6,
    startWorkMonth: '2027-03',
    station: '1130101',
    salary: { from: 60, to: 70 },
    role: ['leader'],
    personPr: ['真面目'],
    id: 'E-1',
    remark: ['即日'],
    otherQualification: ['普通免許'],
  }
  expect(await talentInWords(engineer)).toEqual({
    projectLang: 'JAVA',
    db: 'ORACLE',
    os: 'LINUX',
    framework: 'SPRING',
    ap: 'TOMCAT',
    workProject: 'PLAN',
    japanese: 'N1',
    english: 'E1',
    experience: '8年経験',
    yearsInJapan: '6年',
    startWorkMonth: '27年3月〜',
    station: '東京駅',
    salary: '60万-70万',
    qualification: ['普通免許'],
    role: 'LEADER',
    personPr: ['真面目'],
    id: 'E-1',
    remark: ['即日'],
  })
})

test('personInWords() returns the texts of all fields of a seeker', () => {
  const employee = {
    _id: 'lin',
    shortName: '林',
    avatar: 'face',
    sex: 'F',
    status: '0001',
    yearsInJapan: 3,
    birth: '1995-06-15',
    firstJob: '2018-04-01',
    phone: '819012345678',
    email: 'lin@kivo.example',
    emailConfirm: '2',
  }
  const resume = {
    education: [{ degree: '0005', start: '2010', end: '2014', school: '', major: '' }],
    language: { japanese: '0003', english: '0002' },
    visaType: '1001',
  }
  expect(personInWords({ employee, resume } as unknown as Candidate)).toEqual({
    avatar: 'face',
    sex: 'F',
    statusDesc: '在读-考虑职位',
    birthDesc: '31岁',
    firstJobDesc: '8年经验',
    highDegreeDesc: '本科',
    japaneseDesc: '日语N2合格',
    englishDesc: '英语CET-6合格',
    yearsInJapanDesc: '来日3年',
    visaTypeDesc: '日本国籍',
    phoneNumber: '09012345678',
    email: 'lin@kivo.example',
  })
})

test('positionWords() returns the texts of all fields of a position', () => {
  const position = {
    _id: 'job',
    type: '0',
    name: '客服',
    boss: 'b',
    company: 'c',
    positionType: '0101',
    experience: '0002',
    workSystem: '0002',
    hireTypeV2: ['0001'],
    persons: '2',
    salary: { from: 20, to: 30 },
    city: '130001',
    language: { japanese: '0003', english: '0002' },
    address: { address: '東京都', number: '新宿区' },
    projectSpace: { lang: ['0001'], db: ['0001'], tool: ['0001'], framework: ['0001'] },
    options: {
      user: { b: { card: { name: '佐藤', position: '営業', avatar: 'face' } } },
      company: {
        c: { logo: 'logo', name: 'ホシ株式会社', shortName: 'ホシ', status: '1', size: '0001', industry: '15' },
      },
    },
  }
  expect(positionWords(position as never, { workType: 0, isRecruiter: false })).toMatchObject({
    salary: '20万-30万',
    experience: '0-1年',
    workSystem: '休日出勤',
    hireType: '正社员 ',
    persons: '2人',
    japanese: 'N2合格',
    english: 'CET-6合格',
    address: '東京都新宿区',
    city: '東京都',
    positionType: '',
    projectSpace: { lang: 'JAVA', db: 'Oracle', tool: 'IntelliJ IDEA', framework: 'Struts' },
    bossId: 'b',
    bossName: '佐藤',
    bossPosition: '営業',
    bossAvatar: 'face',
    companyLogo: 'logo',
    companyName: 'ホシ株式会社',
    companyShortName: 'ホシ',
    companyStatus: '1',
    companySize: '50-100人',
    companyIndustry: '旅游',
  })
})

test('partnerCaseRow() hides the bonus of an IT case, which is only for seekers', async () => {
  const itCase = { _id: 'case', type: '2', bonus: true } as ItCasePosition
  expect(await partnerCaseRow(itCase)).toMatchObject({ id: 'case', bonus: false })
})
