import type { WheelRules } from '#/components/Picker/wheelRules'
import { type CalendarDay, daysIn, dayText, deviceCalendar, readTime } from '#/core/helper/time'
import { i } from '#/core/ServiceHub'

export const DatePickerComponentConfig = {
  type: { delayEnd: 'delayEnd', end: 'end', firstJob: 'firstJob' },
} as const

/** "end" adds 至今, "firstJob" 暂无经验, "delayEnd" also three future years; all others allow past dates only. */
export type DateType = keyof typeof DatePickerComponentConfig.type | 'birth' | ''

/** Replaces the year for "ongoing" or "not started". */
const NO_YEAR = 9999

type Day = { year: number; month: number; day: number }

export interface PickedDate extends CalendarDay {
  /** "YYYY-MM-DD" */
  key: string
  /** The date like `key`, or a text for entries without a year. */
  value: string
}

interface Options {
  type?: DateType
  minYear?: number
}

/** Wheels for year and month; the day is kept, unless the new month is too short for it. */
export const dateWheels = ({ type = '', minYear = 1990 }: Options) => {
  const today = deviceCalendar(new Date())
  const isOpen = type === 'delayEnd'
  const word = type === 'end' ? i('至今') : type === 'firstJob' ? i('暂无经验') : ''
  const before = minYear + i('以前')
  const years = Array.from({ length: today.year + (isOpen ? 3 : 0) - minYear + 1 }, (_, index) => {
    const year = minYear + index
    return { key: year, value: `${year}年` }
  }).reverse()
  const isYear = (year: number) => year >= minYear && year !== NO_YEAR
  const lastMonth = (year: number) => (year === today.year && !isOpen ? today.month : 12)
  const lastDay = ({ year, month }: Day) =>
    year === today.year && month === today.month && !isOpen ? today.day : daysIn(year, month)

  const rules: WheelRules<Day> = {
    columns: ({ year, month }) => [
      {
        id: 'year',
        label: '年',
        items: [
          ...(word ? [{ key: NO_YEAR, value: word }] : []),
          ...years,
          // Keeps a date before the first year until the wheel is turned.
          { key: Math.min(year, minYear - 1), value: before },
        ],
      },
      {
        id: 'month',
        label: '月',
        items: isYear(year)
          ? Array.from({ length: lastMonth(year) }, (_, index) => ({ key: index + 1, value: `${index + 1}月` }))
          : [{ key: month, value: '' }],
      },
    ],
    turned: ({ year, month, day }) => {
      if (!isYear(year)) return { year, month: 1, day: 1 }
      const held = { year, month: Math.min(month, lastMonth(year)), day }
      return { ...held, day: Math.min(day, lastDay(held)) }
    },
  }

  const read = ({ year, month, day }: Day): PickedDate => {
    const key = dayText({ year, month, day })
    const value = year < minYear ? before : year === NO_YEAR && word ? word : key
    return { year, month, day, key, value }
  }
  return { rules, read }
}

/** Parses a date; the default day is the first of the month, the default date today. */
export const startOf = (text?: string): Day => {
  const day = text ? readTime(text) : new Date()
  return deviceCalendar(Number.isNaN(day.getTime()) ? new Date() : day)
}
