import { CodeDictionary } from '../app/data/CodeDictionary.ts'
import type { SnapshotRecord } from '../contract/index.ts'
import { ages, isWithin, yearsSince } from './engineers.ts'
import { chosen, finds, isAmong, isIn, overlaps, PAY_OPEN, type Range, range, rangeIn } from './openings.ts'
import { type Fields, fields, text } from './outside.ts'
import type { Person } from './rights.ts'
import type { Doc, Store } from './store.ts'

/**
 * Whom a recruiter looks for. The filter of the tab, a search by conditions and one by an own position send the same
 * fields and mean different things by them; each is put into this one form first. An empty list sets no limit.
 */
interface CandidateSearch {
  readonly positions: readonly string[]
  readonly japanese: readonly string[]
  readonly english: readonly string[]
  readonly degrees: readonly string[]
  readonly status: readonly string[]
  /** Ids of skill tags. */
  readonly skills: readonly string[]
  readonly places: readonly string[]
  /** Years of work, of which one span has to fit; each ends below its upper end. */
  readonly worked: readonly Range[]
  readonly workedWithin: Range
  /** What a month should bring has to meet each of them. */
  readonly pay: readonly Range[]
  /** Only who leaves the pay open. */
  readonly isPayOpen: boolean
  /** Who looks for work by the hour need not have named a kind of position. */
  readonly isHourly: boolean
  readonly words: string
}

export interface Candidate {
  user: Person
  resume?: Doc<'resume'>
  seen: SnapshotRecord
}
export type Test = (candidate: Candidate) => boolean

const NEVER_WORKED = '0001'

/** From the least to the most; those in one row are worth the same to a recruiter. */
const levels = {
  japanese: [['0008'], ['0004', '0007', '0009'], ['0003', '0006'], ['0002', '0005', '0010', '0011']],
  english: [['0006'], ['0001', '0007'], ['0002', '0003', '0004', '0005'], ['0008', '0009']],
}
const atLeast = (steps: string[][], [level = '']: readonly string[]) => {
  const least = steps.findIndex(step => step.includes(level))
  return least < 0 ? [] : steps.slice(least).flat()
}

const span = (key: string): Range =>
  key === NEVER_WORKED ? [0, Number.MIN_VALUE] : rangeIn(CodeDictionary['1010'].text(key))

/** What the filters and the search by conditions send: exactly the levels and spans that were chosen. */
const byConditions = (condition: Fields): CandidateSearch => {
  const { experienceFrom, experienceTo } = fields(condition.customExperience)
  const { salaryFrom, salaryTo } = fields(condition.customSalary)
  const isHourly = condition.type === 'arbeit'
  const salary = text(condition.salary)
  return {
    positions: chosen(condition.position),
    japanese: chosen(condition.language, '0001'),
    english: chosen(condition.english, '0000'),
    degrees: chosen(condition.degree, '0000'),
    status: chosen(condition.status, '0000'),
    skills: chosen(condition.keyword),
    places: chosen(condition.city),
    worked: chosen(condition.experience, '0000').map(span),
    workedWithin: range(experienceFrom, experienceTo),
    // Wishes name what a month should bring.
    pay: isHourly ? [] : [rangeIn(CodeDictionary['2001'].text(salary)), range(salaryFrom, salaryTo)],
    isPayOpen: !isHourly && salary === PAY_OPEN,
    isHourly,
    words: text(condition.searchContent),
  }
}

/** What an own position asks for is the least; who knows more, or wants less than it pays, fits as well. */
const byPosition = (condition: Fields): CandidateSearch => {
  const search = byConditions(condition)
  // Once the filter of the results has answered, the level is one that was chosen there.
  const isFiltered = 'ageFrom' in condition
  const most = Number(fields(condition.customSalary).salaryTo)
  return {
    ...search,
    japanese: isFiltered ? search.japanese : atLeast(levels.japanese, search.japanese),
    english: atLeast(levels.english, search.english),
    worked: chosen(condition.experience, '0000').flatMap((key): Range[] =>
      key === NEVER_WORKED ? [] : [[span(key)[0], Number.POSITIVE_INFINITY]],
    ),
    pay: isFiltered || search.isHourly ? search.pay : [[0, most > 0 ? most : Number.POSITIVE_INFINITY]],
  }
}

/** Only a search by conditions names a band of pay, also when it is none. */
export const candidateSearch = (condition: Fields) =>
  'kind' in condition && !('salary' in condition) ? byPosition(condition) : byConditions(condition)

/** The limits that a search for engineers has, too. */
export const person = (condition: Fields): Test => {
  const users = chosen(condition.user)
  const sex = chosen(condition.sex, '0')
  const age = ages(condition.ageFrom, condition.ageTo)
  const needsVisa = condition.visaType === '1'
  return ({ seen }) =>
    isAmong(users, seen.user) &&
    isAmong(sex, seen.sex) &&
    isWithin(yearsSince(seen.birth), age) &&
    (!needsVisa || Boolean(CodeDictionary['1016'].get(seen.visaType)))
}

type Wish = SnapshotRecord['hopes'][number]

export const whoIsMeant = (store: Store, search: CandidateSearch): Test => {
  const { positions, places, pay, isPayOpen, isHourly, worked } = search
  const names = new Map(store.all('tag').map(({ _id, name }) => [_id, name]))
  const has = finds(search.words)
  const isThere = ({ place }: Wish) => !place.some(Boolean) || place.some(code => code && isIn(places, code))
  const isPaid = ({ salaryFrom, salaryTo }: Wish) =>
    !salaryTo || (!isPayOpen && pay.every(wanted => overlaps(wanted, [salaryFrom, salaryTo])))
  return ({ seen, resume, user }) => {
    const wishes = seen.hopes.filter(({ position }) => isAmong(positions, position))
    const experience = resume?.experience ?? []
    const skills = experience.flatMap(({ skill }) => skill ?? [])
    const years = Math.max(0, yearsSince(seen.firstJob) ?? 0)
    return (
      (wishes.some(wish => isThere(wish) && isPaid(wish)) ||
        (!seen.hopes.length && (isHourly || !positions.length) && !places.length && !isPayOpen)) &&
      isAmong(search.japanese, seen.language.japanese) &&
      isAmong(search.english, seen.language.english) &&
      isAmong(search.degrees, seen.maxDegree) &&
      isAmong(search.status, user.status) &&
      isAmong(search.skills, ...skills) &&
      (!worked.length || worked.some(([least, below]) => years >= least && years < below)) &&
      isWithin(years, search.workedWithin) &&
      has(
        seen.vantage,
        ...experience.flatMap(({ company, content }) => [company, content]),
        ...skills.map(id => names.get(id)),
      )
    )
  }
}
