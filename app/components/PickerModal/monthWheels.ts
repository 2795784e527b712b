import type { ChoiceEntry } from '#/components/Picker/ChoiceEntry'
import { deviceCalendar, twoDigits } from '#/core/helper/time'
import { i, itcase } from '#/core/ServiceHub'

const { STILL, getMonths, getYears } = itcase

/** One of the words that stand in place of a year has no month. */
export type Month = { year: string; month: string }

interface MonthKind {
  /** Also the year that is stored already, however long ago that was. */
  years: (storedYear: number) => readonly ChoiceEntry<string>[]
  /** Which months of this year there are: those up to now, or those from now on. */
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
  /** The first IT work of an engineer. */
  itStart: { years: () => [...getYears(), { key: '0000', value: i('IT経験なし') }], of: 'past' },
  /** From when on an engineer is free, and a talent that a company offers. */
  free: { years: () => [...notYet(), ...getYears(thisYear(), 1)], of: 'coming' },
  offered: { years: () => [...notYet(), ...getYears(2020, 1)], of: 'coming' },
  /** The two ends of a job or a project. */
  start: { years: newestFirst, of: 'past' },
  end: { years: (stored: number) => [{ key: STILL, value: i(STILL) }, ...newestFirst(stored)], of: 'past' },
} satisfies { [name: string]: MonthKind }

const isYear = (year: string) => Number(year) > 1

/** A wheel of years and one of months, with the month that is stored, "YYYY-MM", "YYYYMM" or a word. */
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
  /** The month as near to it as the year allows. */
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

/** As records keep it. */
export const monthKey = ({ year, month }: Month, between = '') => (month ? year + between + month : year)
