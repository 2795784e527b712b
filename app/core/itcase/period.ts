import { DAY, readTime, type Time } from '#/core/helper/time'
import { i } from '#/data/I18n'
import { openRange } from './range'

export interface WorkPeriod {
  immediately?: boolean
  /** "YYYYMM", as is `to`. */
  from?: string
  perennial?: boolean
  to?: string
  prolong?: boolean
}

export function getWorkPeriod({ immediately, from = '', perennial, to = '', prolong }: WorkPeriod): string {
  const thisYear = String(new Date().getFullYear())
  const monthText = (month: string) => (month ? `${Number(month.slice(4, 6))}月` : '')
  const longText = (month: string) =>
    month && !month.startsWith(thisYear) ? `${month.slice(0, 4)}年${monthText(month)}` : monthText(month)

  const isOneYear = !immediately && !perennial && from !== to && from.slice(0, 4) === to.slice(0, 4)
  const start = immediately ? i('即日') : longText(from)
  const end = perennial ? i('長期') : isOneYear ? monthText(to) : longText(to)
  return openRange(start, end) + (prolong ? i('（延長可能）') : '')
}

/** End of an ongoing period in an IT resume. */
export const STILL = '現在'

/** Text of a period; months are "YYYYMM", the end may be `STILL`. */
export function getMonthsText({ start, end }: { start?: string; end?: string }, between = '〜'): string {
  const text = (month = '') => (/^\d{6}$/.test(month) ? `${month.slice(0, 4)}.${month.slice(4)}` : month)
  return start ? text(start) + between + text(end) : ''
}

/** Text of the start date: "0000" undecided, "0001" at once, or a month. */
export function getWorkStartTime(start?: string): string {
  if (!start) return ''
  if (start === '0000') return i('未定')
  if (start === '0001') return i('即日')
  const month = readTime(start)
  return `${String(month.getFullYear()).slice(-2)}年${month.getMonth() + 1}月〜`
}

/** Whole days until a record expires; negative afterwards. */
export function getRemainingDays(invalidTime?: Time | null): string | undefined {
  if (!invalidTime) return undefined
  const end = readTime(invalidTime)
  // Reads the end's local clock time as UTC.
  const wall = end.getTime() - end.getTimezoneOffset() * 60_000
  return `残：${Math.trunc((wall - Date.now()) / DAY)}日`
}

/** Returns "5" for a published record that has expired, a status that is never stored. */
export const getPositionStatus = <Status extends string>(status: Status, invalidTime?: Time | null): Status | '5' =>
  status === '0' && invalidTime && readTime(invalidTime).getTime() < Date.now() ? '5' : status
