import { railways } from '#/data/railways'
import type { CategoryItem } from '#contract'
import type { Bench } from '../../../scripts/bench.ts'
import { caseTexts } from './caseTexts'
import { categoryCache } from './categoryCache'
import { categoryTexts } from './categoryTexts'

const groups = ['Env/DevLang', 'Env/Framework', 'Env/DB', 'Env/OS', 'Env/APServer', 'WorkProcess', 'Lang/Japanese']
const items: CategoryItem[] = [...groups, 'Lang/English', 'interview', 'Field/Dev', 'Role', 'Qualify/Other'].flatMap(
  group =>
    Array.from({ length: 100 }, (_, index) => ({
      group,
      categoryId: String(101 + index),
      value: `${group} ${index}`,
      sort: index,
      createBy: '',
    })),
)
const pick = (from: number, count: number) =>
  Array.from({ length: count }, (_, index) => String(101 + ((from + index) % 100)))

const cases = Array.from({ length: 1000 }, (_, index) => ({
  salary: { from: 40 + (index % 30), to: 60 + (index % 40) },
  station: `11302${String((index % 29) + 1).padStart(2, '0')}`,
  workPlace: index % 2 === 0,
  workPeriod: { from: '202604', to: '202709', prolong: index % 3 === 0 },
  projectSpace: {
    lang: pick(index, 4),
    framework: pick(index, 2),
    db: pick(index, 2),
    os: pick(index, 2),
    ap: pick(index, 1),
  },
  workProject: pick(index % 8, 5),
  language: { japanese: pick(index, 1)[0] ?? '', english: pick(index + 1, 1)[0] ?? '' },
  interviewTimes: pick(index, 1)[0] ?? '',
  updateAt: new Date(Date.now() - index * 3_600_000).toISOString(),
}))

export default async ({ time, figure }: Bench) => {
  const nothing = async () => {
    throw new Error('everything is on the device')
  }
  const cache = () =>
    categoryCache({ device: { read: async () => items, write: nothing, update: nothing }, ask: nothing })

  /** Formats the cases one after the other, like a list. */
  async function texts() {
    const inWords = caseTexts(categoryTexts(cache()))
    for (const record of cases) await inWords(record)
  }
  // Loads the station table first, which has its own benchmark.
  await railways()
  figure('1,000 IT cases in words, the first time', await time(texts, 1), 'ms', 50)
  figure('1,000 IT cases in words', await time(texts), 'ms', 50)
}
