import { lazy } from '../../app/data/lazy.ts'
import type {
  AdvertisementRecord,
  BannerRecord,
  CategoryItem,
  ItTalentRecord,
  MarkRecord,
  PublishStatus,
} from '../../contract/index.ts'
import { recruiterId } from './companies.ts'
import { itTalents, positions } from './positions.ts'
import { daysAgo, lasting, sampleId } from './random.ts'
import type { Sample } from './seekers.ts'

/** More offers to partners: each state of a record, and the recruiter's favourites. */

const states = ['0', '1', '2', '3', '4', '5'] as const
type State = (typeof states)[number]

const inState = (state: State, note = ''): { status: PublishStatus; invalidTime: string; note: string } => ({
  status: state === '5' ? '0' : state,
  invalidTime: state === '5' ? daysAgo(2) : lasting,
  note: state === '3' ? note : '',
})

const me = recruiterId(1)

/** A custom programming language. */
export const ownCategories = (): (Partial<CategoryItem> & { _id: string })[] => [
  {
    _id: sampleId('ca7e', 1),
    categoryId: sampleId('ca7e', 1),
    key: sampleId('ca7e', 1),
    group: 'Env/DevLang',
    value: 'Elixir',
    createBy: me,
    custom: true,
    description: 'itcase',
  },
]

const names = ['李建国', '田小雨', '馬俊', '許文静', '佐野拓海', '楊帆', '鄭海燕']

/** Copies of the first samples under another name; they come last in every list. */
const again = <T extends Partial<ItTalentRecord> & { _id: string }>(talent: T, number: number, state: State): T => ({
  ...talent,
  _id: sampleId('17', 1000 + number),
  id: `T-${1000 + number}`,
  name: names[number % names.length],
  ...inState(state, '自己PRに連絡先が含まれています。削除してから再度提出してください。'),
  createAt: daysAgo(60 + number),
  updateAt: daysAgo(40 + number),
})

export const moreTalents = lazy(() => {
  const all = itTalents()
  const own = all.filter(({ boss }) => boss === me)
  const partner = all.find(({ boss }) => boss !== me)
  const theirs = all.filter(({ boss }) => boss === partner?.boss)
  const made = Array.from({ length: 7 }, (_, index) => {
    const talent = own[index % own.length]
    return talent ? [again(talent, index, states[index % states.length] ?? '0')] : []
  }).flat()
  const [first] = made
  if (first) first.projectLang = [...(first.projectLang ?? []), sampleId('ca7e', 1)]
  const offered = Array.from({ length: 15 }, (_, index) => {
    const talent = theirs[index % theirs.length]
    return talent ? [again(talent, 100 + index, index < 10 ? '0' : (states[index - 9] ?? '0'))] : []
  }).flat()
  return [...made, ...offered]
})

/** Cases that others offer to partners. */
const partnerCases = lazy(() =>
  positions().flatMap(position =>
    'to' in position && position.to?.business && position.boss !== me && position.status === '0' ? [position] : [],
  ),
)

/** Partner cases in each further state. */
export const moreCases = lazy(() =>
  partnerCases()
    .slice(-5)
    .map((position, index) => ({
      ...position,
      _id: sampleId('a2', 1000 + index),
      ...inState(states[index + 1] ?? '1'),
      updateAt: daysAgo(40 + index),
    })),
)

/** The first recruiter's favourites among partners' cases and engineers. */
export const partnerMarks = () => {
  const talents = itTalents().filter(({ boss, status }) => boss !== me && status === '0')
  const marks: Partial<MarkRecord>[] = [
    ...[...partnerCases().slice(0, 10), ...moreCases()].map(({ _id, boss, company }) => ({
      type: 'position' as const,
      position: _id,
      boss,
      company,
    })),
    ...[
      ...talents.slice(0, 15),
      ...moreTalents().filter(
        ({ boss, status, invalidTime = '' }) => boss !== me && (status !== '0' || invalidTime < daysAgo(0)),
      ),
    ].map(({ _id, boss, company }) => ({ type: 'itEmployee' as const, itTalent: _id, boss, company })),
  ]
  return marks.map(
    (mark, index): Sample<MarkRecord> => ({
      _id: sampleId('e1', 1000 + index),
      user: me,
      createAt: daysAgo(30 - index / 10),
      ...mark,
    }),
  )
}

/** A picture on the partners' tab with its target. */
const picture = (drawing: number, target: object) => ({
  show: true,
  ...target,
  image: sampleId('dd', drawing),
})

const param = { mod: 'resource' }
/** Banners above and below the menu. */
export const partnerBanners = (): Sample<AdvertisementRecord>[] => [
  { _id: sampleId('e6', 200), position: 'itTalentTop', ...picture(0, { page: 'caseBrowse' }) },
  { _id: sampleId('e6', 201), position: 'itTalentTop', ...picture(1, { page: 'publishTalent', param }) },
  { _id: sampleId('e6', 202), position: 'itTalentBottom', ...picture(2, { page: 'publishITCase', param }) },
  {
    _id: sampleId('e6', 203),
    position: 'itTalentBottom',
    ...picture(3, { toPageType: 'webView', url: '/h5/#/firstMeeting', title: 'はじめての商談' }),
  },
]

/** The pop-up of the tab. */
export const partnerPopUp = (): Sample<BannerRecord> => ({
  _id: sampleId('e9', 200),
  position: 'itTalent',
  close: 'allow',
  style: { width: '80%' },
  ...picture(1, { page: 'publishTalent', param }),
})
