import { railways } from '#/data/railways'
import type { CategoryItem } from '#contract'
import type { Bench } from '../../../scripts/bench.ts'
import { caseTexts } from './caseTexts'
import { categoryCache } from './categoryCache'
import { categoryTexts } from './categoryTexts'

const groups = ['Env/DevLang', 'Env/Framework', 'Env/DB', 'Env/OS', 'Env/APServer', 'WorkProcess', 'Lang/Japanese']
const items: CategoryItem[] = [...groups, 'Lang/English', 'interview', 'Field/Dev', 'Role', 'Qualify/Other'].flatMap(
  group =>
    Array.from({ length: 100 }, (_, at) => ({
      ...{ group, categoryId: String(101 + at), value: `${group} ${at}`, sort: at, createBy: '' },
    })),
)
const pick = (from: number, count: number) =>
  Array.from({ length: count }, (_, at) => String(101 + ((from + at) % 100)))

const cases = Array.from({ length: 1000 }, (_, at) => ({
  salary: { from: 40 + (at % 30), to: 60 + (at % 40) },
  station: `11302${String((at % 29) + 1).padStart(2, '0')}`,
  workPlace: at % 2 === 0,
  workPeriod: { from: '202604', to: '202709', prolong: at % 3 === 0 },
  projectSpace: { lang: pick(at, 4), framework: pick(at, 2), db: pick(at, 2), os: pick(at, 2), ap: pick(at, 1) },
  workProject: pick(at % 8, 5),
  language: { japanese: pick(at, 1)[0] ?? '', english: pick(at + 1, 1)[0] ?? '' },
  interviewTimes: pick(at, 1)[0] ?? '',
  updateAt: new Date(Date.now() - at * 3_600_000).toISOString(),
}))

export default async ({ time, figure }: Bench) => {
  const nothing = async () => {
    throw new Error('everything is on the device')
  }
  const cache = () =>
    categoryCache({ device: { read: async () => items, write: nothing, update: nothing }, ask: nothing })

  /** As a list shows them, one after the other. */
  async function texts() {
    const inWords = caseTexts(categoryTexts(cache()))
    for (const record of cases) await inWords(record)
  }
  // The station table has a figure of its own.
  await railways()
  figure('1,000 IT cases in words, the first time', await time(texts, 1), 'ms', 50)
  figure('1,000 IT cases in words', await time(texts), 'ms', 50)
}
