import type { ChoiceEntry } from '#/components/Picker/ChoiceEntry'
import { deviceCalendar, twoDigits } from '#/core/helper/time'
import { i, itcase } from '#/core/ServiceHub'

const { STILL, getMonths, getYears } = itcase

/** Words in place of a year have no month. */
export type Month = { year: string; month: string }

interface MonthKind {
  /** Selectable years, including a stored one that is older. */
  years: (storedYear: number) => readonly ChoiceEntry<string>[]
  /** Months of the present year: past or coming ones. */
  of: 'past' | 'coming'
}

const thisYear = () => new Date().getFullYear()
const newestFirst = (storedYear: number) =>
  getYears(Math.min(thisYear() - 30, storedYear || thisYear()), undefined, false)
const notYet = () => [
  { key: '0000', value: i('未定') },
  { key: '0001', value: i('即日') },
]

export const monthKinds = {
  /** First IT job of an engineer. */
  itStart: { years: () => [...getYears(), { key: '0000', value: i('IT経験なし') }], of: 'past' },
  /** Availability of an engineer, or of a talent that a company offers. */
  free: { years: () => [...notYet(), ...getYears(thisYear(), 1)], of: 'coming' },
  offered: { years: () => [...notYet(), ...getYears(2020, 1)], of: 'coming' },
  /** First and last month of a job or project. */
  start: { years: newestFirst, of: 'past' },
  end: { years: (stored: number) => [{ key: STILL, value: i(STILL) }, ...newestFirst(stored)], of: 'past' },
} satisfies { [name: string]: MonthKind }

const isYear = (year: string) => Number(year) > 1

/** Wheels for year and month. The stored value is "YYYY-MM", "YYYYMM" or a word. */
export const monthWheels = ({ years, of }: MonthKind, stored = '') => {
  const today = deviceCalendar(new Date())
  const nowYear = String(today.year)
  const nowMonth = twoDigits(today.month)
  const storedYear = isYear(stored.slice(0, 4)) ? stored.slice(0, 4) : stored
  const offered = years(Number(storedYear) || 0)

  const months = (year: string) => {
    if (!isYear(year)) return [{ key: '', value: '' }]
    const isThere = (month: string) => year !== nowYear || (of === 'past' ? month <= nowMonth : month >= nowMonth)
    return getMonths().filter(({ key }) => isThere(key))
  }
  /** The closest month that the year allows. */
  const allowed = ({ year, month }: Month): Month => {
    if (!isYear(year)) return { year, month: '' }
    const wanted = month || (of === 'past' ? '01' : nowMonth)
    const isThere = months(year).some(({ key }) => key === wanted)
    return { year, month: isThere ? wanted : nowMonth }
  }
  const isOffered = offered.some(({ key }) => key === storedYear)
  return {
    years: offered,
    months,
    allowed,
    first: isOffered ? allowed({ year: storedYear, month: stored.slice(-2) }) : { year: nowYear, month: nowMonth },
  }
}

/** Format of the records. */
export const monthKey = ({ year, month }: Month, between = '') => (month ? year + between + month : year)
