import { CodeDictionary } from '#/data/CodeDictionary'
import { i } from '#/data/I18n'
import { IndustryTable } from '#/data/IndustryTable'
import type { HopeRecord, ResumeEducation, ResumeExperience } from '#contract'
import { cityName } from './places'
import { positionName } from './positions'
import { formatSalary } from './salary'
import { wholeYearsSince } from './time'

/** Leaves "1990以前" and "至今" unchanged. */
const month = (date = '') => date.replace(/^(\d{4})-(\d{2}).*/, '$1.$2')

/** Period of a job: "2019.04 - 至今". */
export const workTime = ({ start, end }: Partial<ResumeExperience>) => (start ? `${month(start)} - ` : '') + month(end)

/** Period at a school; "1990以前" is not repeated. */
export const schoolTime = ({ start, end }: Partial<ResumeEducation>) => [...new Set([start, end])].join(' - ')

/** Whole years since a day such as "1998-05-16"; undefined for invalid dates. */
export const fullYearsSince = (day?: string | null) => {
  const years = /^\d{4}-\d{2}-\d{2}$/.test(day ?? '') ? wholeYearsSince(day ?? '') : Number.NaN
  return Number.isNaN(years) ? undefined : Math.max(years, 0)
}

/** True if a seeker was active within the given number of minutes. */
export const isActive = (lastLoginTime: string | undefined, minutes: number) =>
  minutes > 0 && Date.parse(lastLoginTime ?? '') + minutes * 60_000 > Date.now()

const levels = { japanese: ['日语', '1008'], english: ['英语', '1009'] } as const
/** Name of a language level; empty if unknown. */
export const languageLevel = (language: keyof typeof levels, key = '', between = '') => {
  const [name, list] = levels[language]
  const level = CodeDictionary[list].text(key)
  return level && i(name) + between + level
}

export const degreeName = ({ degree }: Partial<ResumeEducation>) => CodeDictionary['4003'].text(degree)

/** Sorts schools by degree, the highest first. */
export const highestFirst = <School extends Pick<ResumeEducation, 'degree'>>(schools: readonly School[]) =>
  schools.toSorted((one, other) => Number(other.degree) - Number(one.degree))

/** Texts of a job wish. */
export const hopeInWords = ({ position, industry, place, salary }: Partial<HopeRecord>) => ({
  position: positionName(position) || i('职位不限'),
  industry: IndustryTable.texts(industry) || i('行业不限'),
  place: (place ?? []).filter(Boolean).map(cityName).join('、') || i('地点不限'),
  salary: formatSalary(salary?.from, salary?.to, '0'),
})
