import { i } from '#/data/I18n'
import { monthsBetween, readTime, type Time } from './time'

interface YearsWords {
  /** Text for less than a year. */
  few: string
  /** Text for more than 30 years. */
  many: string
  some: (years: number) => string
}

/** Text for years of experience. */
export const yearsText = (years: number, { few, many, some }: YearsWords) =>
  years < 1 ? few : years > 30 ? many : some(years)

/** Text for the years since the first day of work. */
export const yearsSince = (start: Time, words: YearsWords) =>
  yearsText(Math.trunc(monthsBetween(readTime(start), new Date())) / 12, {
    ...words,
    some: years => words.some(Math.round(years)),
  })

export const workExperience = (start?: Time | null) =>
  start
    ? yearsSince(start, { few: i('1年以内经验'), many: i('30年以上经验'), some: years => years + i('年经验') })
    : i('暂无经验')

/** Years in Japan since a date, in the steps of the form: 0.5, 1, 1.5 … 9.5, 10. */
export function atJpYear(arrival: string): string {
  const today = new Date()
  today.setHours(0, 0, 0, 0)
  const [whole = 0, tenth = 0] = (monthsBetween(readTime(arrival), today) / 12).toFixed(1).split('.').map(Number)
  if (Number.isNaN(whole)) return '0'
  if (whole >= 10) return '10'
  if (whole < 1) return tenth > 5 ? '1' : '0.5'
  return tenth > 5 ? `${whole}.5` : `${whole}`
}
