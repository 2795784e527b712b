import { i } from '#/data/I18n'
import { monthsBetween, readTime, type Time } from './time'

interface YearsWords {
  /** Less than a year. */
  few: string
  /** More than 30 years. */
  many: string
  some: (years: number) => string
}

/** Years of experience in words. */
export const yearsText = (years: number, { few, many, some }: YearsWords) =>
  years < 1 ? few : years > 30 ? many : some(years)

/** The same from the day on which the work began. */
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
