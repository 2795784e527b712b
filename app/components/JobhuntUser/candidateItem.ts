import type { CandidateWords } from '#/components/JobhuntUser/JobhuntUser'
import { helper, i } from '#/core/ServiceHub'
import { railways } from '#/data/railways'
import type { SnapshotRecord } from '#contract'
import { hasVisa } from './badges'

/** A job seeker in a recruiter's list. */
export interface CandidateListItem extends CandidateWords {
  id: string
  /** Id of the seeker. */
  user: string
  name: string
}

type Wish = Partial<SnapshotRecord['hopes'][number]>

export interface Reading {
  /** The wish whose salary is shown. */
  wish?: Wish
  /** "0" monthly, "1" hourly. */
  salaryType: '0' | '1'
  /** Names of degrees by key. */
  degrees: Readonly<Record<string, string>>
  /** Minutes during which a user counts as active. */
  activeTime: number
  /** Lines to prefer if the card shows a subscribed line. */
  lines?: readonly string[]
}

/** A subscribed line with the seeker's stations on it. */
const lineOf = async (chanel: Partial<SnapshotRecord['chanel']> = {}, wanted: readonly string[]) => {
  const inOrder = (codes: object = {}) => Object.keys(codes).sort((a, b) => Number(a) - Number(b))
  const own = inOrder(chanel.line)
  const line = own.find(code => wanted.includes(code)) ?? own[0]
  if (!line) return undefined
  const { RailwayLineTable, StationTable } = await railways()
  const stations = inOrder(chanel.stationGroup).filter(code => code.startsWith(line))
  return {
    line,
    lineDesc: RailwayLineTable.text(line),
    lineGroupList: stations.map(key => ({ key, value: StationTable.text(key) })),
  }
}

/** Texts for the card of a seeker. */
export const candidateItem = async (
  seen: SnapshotRecord,
  { wish = {}, salaryType, degrees, activeTime, lines }: Reading,
): Promise<CandidateListItem> => {
  const { _id: id, user, shortName: name, avatar, sex, vantage, yearsInJapan, resume, language: levels } = seen
  const years = helper.fullYearsSince(seen.firstJob)
  const education = helper
    .highestFirst(resume?.education ?? [])
    .map(entry => ({ ...entry, degreeDesc: degrees[entry.degree] ?? '' }))
  return {
    id,
    user,
    name,
    avatar,
    sex,
    vantage,
    yearsInJapan,
    education,
    isActive: helper.isActive(seen.lastLoginTime, activeTime),
    age: helper.fullYearsSince(seen.birth),
    maxDegreeDesc: degrees[seen.maxDegree] || seen.maxDegreeDesc || '',
    hasVisaType: hasVisa(seen.visaType),
    salary: helper.formatSalary(wish.salaryFrom, wish.salaryTo, salaryType, false, { emptySalaryDesc: '薪资面议' }),
    firstJobDesc: years === undefined ? '' : years + i('年经验'),
    jpLanguage: helper.languageLevel('japanese', levels?.japanese),
    enLanguage: helper.languageLevel('english', levels?.english),
    lineDescList: lines && (await lineOf(seen.chanel, lines)),
  }
}
