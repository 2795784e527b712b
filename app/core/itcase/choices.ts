import { daysIn, twoDigits } from '#/core/helper/time'
import { i } from '#/data/I18n'
import { openRange } from './range'

interface Choice<Key> {
  key: Key
  value: string
}

const numbers = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)

/** Years from `first` (or, if negative, that many years ago) to this year, or to `last` years from now. */
export function getYears(first = 1990, last?: number, ascending = true): Choice<string>[] {
  const thisYear = new Date().getFullYear()
  const end = thisYear + (last !== undefined && last < 1000 ? last : 0)
  const years = numbers(first < 0 ? thisYear + first : first, end).map(year => ({
    key: String(year),
    value: year + i('年'),
  }))
  return ascending ? years : years.reverse()
}

export const getMonths = (): Choice<string>[] =>
  numbers(1, 12).map(month => ({ key: twoDigits(month), value: month + i('月') }))

export const getDays = (
  year: number | string = new Date().getFullYear(),
  month: number | string = new Date().getMonth() + 1,
): Choice<string>[] =>
  numbers(1, daysIn(Number(year), Number(month))).map(day => ({ key: twoDigits(day), value: day + i('日') }))

/** Monthly working hours. */
export const getInitTimeWidth = (): Choice<number>[] => [
  { key: -999, value: '50H以下' },
  ...numbers(5, 20).map(tens => ({ key: tens * 10, value: `${tens * 10}H` })),
  { key: 999, value: '200H以上' },
]

export function getTimeWidth(from?: number | '', to?: number | ''): string {
  const hours = getInitTimeWidth()
  const text = (key?: number | '') => hours.find(choice => choice.key === key)?.value ?? ''
  return openRange(text(from), text(to))
}
