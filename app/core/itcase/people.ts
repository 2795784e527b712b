import { type Time, wholeYearsSince } from '#/core/helper/time'
import { yearsSince, yearsText } from '#/core/helper/years'
import { i } from '#/data/I18n'

interface PersonCounts {
  leader?: number
  bse?: number
  se?: number
  pg?: number
}

/** Number of people wanted, by role. */
export function getPersons({ leader = 0, bse = 0, se = 0, pg = 0 }: PersonCounts): string {
  const counts = { Leader: leader, BSE: bse, SE: se, PG: pg }
  const parts = Object.entries(counts).flatMap(([role, count]) => (count > 0 ? `${role}${count}人` : []))
  const text = parts.join('、')
  return parts.length > 1 ? `${i('合計')}${leader + bse + se + pg}人（${text}）` : text
}

/** Age in years; a birth date without month or day counts from the first. */
export const getAge = (birth?: string, suffix = i('歳')) => (birth ? wholeYearsSince(birth) + suffix : '')

/** An engineer's years of IT experience, as typed. */
export function getExperience(years: number | string): string {
  if (years === '') return ''
  if (Number(years) === 0) return i('IT経験無し')
  return yearsText(Number(years), {
    few: i('1年経験未満'),
    many: i('30年以上経験'),
    some: count => count + i('年経験'),
  })
}

/** Years of IT experience since the first month of IT work; "0000" means none. */
export function itWorkExperience(start?: Time): string | undefined {
  if (!start) return undefined
  if (start === '0000') return i('IT経験無し')
  return yearsSince(start, { few: i('1年未満'), many: i('30年以上'), some: count => count + i('年') })
}
