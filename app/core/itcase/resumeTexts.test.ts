import { SYSTEM } from '#/data/codes'
import type { CategoryItem, ItProject } from '#contract'
import { categoryCache } from './categoryCache'
import { categoryTexts } from './categoryTexts'
import { resumeTexts } from './resumeTexts'

const item = (group: string, categoryId: string, value: string): CategoryItem => ({
  group,
  categoryId,
  value,
  createBy: SYSTEM,
})
const stored = [
  ...['要件定義', '基本設計', '詳細設計'].map((name, index) => item('WorkProcess', `${101 + index}`, name)),
  item('Env/DevLang', '1', 'Java'),
  item('Env/DB', '2', 'Oracle'),
  item('Role', '3', 'SE'),
  item('Field/Dev', '4', '物流'),
  item('Lang/Japanese', '5', 'N1'),
  item('Qualify/JAVA', '6', 'Java Gold'),
  item('Lang/JapaneseQualify', '7', 'JLPT N1'),
  item('Lang/EnglishQualify', '300', 'TOEIC'),
  item('Lang/EnglishQualify', '303', '英検1級'),
]
const { itHistoryTexts, itExperienceTexts, qualificationTexts } = resumeTexts(
  categoryTexts(
    categoryCache({
      device: { read: async () => stored, write: async () => {}, update: async change => change(stored) },
      ask: async () => ({ items: [], totalItems: 0, options: {} }),
    }),
  ),
)

test('itHistoryTexts() returns the texts of an IT history', async () => {
  const none = { itStartTime: '', workStartTime: '', workProject: '', projectLang: '', japanese: '', english: '' }
  expect(await itHistoryTexts({})).toEqual({ ...none, personPr: [] })
  const history = { itStartTime: '0000', workStartTime: '0001', workProject: ['103', '101', '102'], japanese: '5' }
  expect(await itHistoryTexts({ ...history, projectLang: ['1'], personPr: ['一人で'] })).toEqual({
    itStartTime: 'IT経験無し',
    workStartTime: '即日',
    workProject: '要件定義〜詳細設計',
    projectLang: 'Java',
    japanese: 'N1',
    english: '',
    personPr: ['一人で'],
  })
})

test('itExperienceTexts() returns the texts of companies and their projects', async () => {
  const own = { ...item('Env/OS', 'mine', 'TempleOS'), createBy: 'me' }
  const project: ItProject = {
    caseName: '倉庫',
    caseDetail: '一行目\n二行目',
    start: '202004',
    end: '202103',
    role: ['3'],
    businessField: '4',
    workProject: ['101'],
    developEnvironment: ['mine', '1', '2'],
    customCategory: [own],
  }
  const company = { company: 'A社', start: '201904', end: '現在', itProject: [project] }
  const [inWords] = await itExperienceTexts([company])
  expect(inWords).toMatchObject({ company: 'A社', period: '2019.04〜現在' })
  expect(inWords?.projects).toEqual([
    {
      caseName: '倉庫',
      caseDetail: '一行目\n二行目',
      period: '2020.04〜2021.03',
      role: 'SE',
      businessField: '物流',
      workProject: '要件定義',
      developEnvironment: ['Java', 'Oracle', 'TempleOS'],
    },
  ])
  expect((await itExperienceTexts([company], ' - '))[0]?.period).toBe('2019.04 - 現在')
})

test('qualificationTexts() returns the certificates of a resume and of an offered engineer', async () => {
  const englishQualification = [{ categoryId: '300', score: '800' }, { categoryId: '303' }, { categoryId: 'gone' }]
  const rest = { skillQualification: ['6', 'gone'], englishQualification, otherQualification: ['書道、二段'] }
  const texts = ['Java Gold', 'JLPT N1', 'TOEIC(800点)', '英検1級', '書道、二段']
  expect(await qualificationTexts({ ...rest, japaneseQualify: ['7'] })).toEqual(texts)
  expect(await qualificationTexts({ ...rest, japaneseQualification: ['7'] })).toEqual(texts)
  expect(await qualificationTexts({})).toEqual([])
})
