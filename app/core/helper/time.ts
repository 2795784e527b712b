/** Milliseconds, an ISO text, or a date or month as in the records: "2026-04-01", "2026-04", "202604", "2026". */
export type Time = number | string | Date

const SECOND = 1000
export const MINUTE = 60 * SECOND
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** Parses a time; texts without a time of day mean local midnight. */
export function readTime(time: Time): Date {
  if (typeof time !== 'string') return new Date(time)
  const [, year, month = 1, day = 1] = /^(\d{4})(?:-?(\d{1,2})(?:-(\d{1,2}))?)?$/.exec(time) ?? []
  return year ? new Date(Number(year), Number(month) - 1, Number(day)) : new Date(time)
}

export interface CalendarDay {
  year: number
  month: number
  day: number
}
export type Calendar = (time: Date) => CalendarDay

export const twoDigits = (part: number) => String(part).padStart(2, '0')
/** "2026-04-01" */
export const dayText = ({ year, month, day }: CalendarDay) => `${year}-${twoDigits(month)}-${twoDigits(day)}`
/** "09:05", in local time. */
export const clockText = (time: Date) => `${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`
/** "04月01日 09:05" */
export const momentText = (time: Date) =>
  `${twoDigits(time.getMonth() + 1)}月${twoDigits(time.getDate())}日 ${clockText(time)}`

export const deviceCalendar: Calendar = time => ({
  year: time.getFullYear(),
  month: time.getMonth() + 1,
  day: time.getDate(),
})
export const japanCalendar: Calendar = time => {
  const there = new Date(time.getTime() + 9 * HOUR)
  return { year: there.getUTCFullYear(), month: there.getUTCMonth() + 1, day: there.getUTCDate() }
}
export const isSameDay = (a: CalendarDay, b: CalendarDay) => a.year === b.year && a.month === b.month && a.day === b.day

export const daysIn = (year: number, month: number) => new Date(year, month, 0).getDate()

function addMonths(time: Date, months: number) {
  const moved = new Date(time)
  moved.setDate(1)
  moved.setMonth(time.getMonth() + months)
  moved.setDate(Math.min(time.getDate(), daysIn(moved.getFullYear(), moved.getMonth() + 1)))
  return moved
}

/** Months between two dates, with fractions. */
export function monthsBetween(from: Date, to: Date): number {
  const whole = (to.getFullYear() - from.getFullYear()) * 12 + to.getMonth() - from.getMonth()
  const near = addMonths(from, whole).getTime()
  const ahead = to.getTime() >= near
  const next = addMonths(from, whole + (ahead ? 1 : -1)).getTime()
  return whole + (to.getTime() - near) / Math.abs(next - near)
}

export const wholeYearsSince = (time: Time) => Math.trunc(monthsBetween(readTime(time), new Date()) / 12)

/** Local midnight, `daysBefore` days before the given moment. */
export const startOfDay = (now: number, daysBefore = 0) => {
  const day = new Date(now)
  return new Date(day.getFullYear(), day.getMonth(), day.getDate() - daysBefore).getTime()
}

/** Milliseconds since a moment. Times on a later day come from a wrong clock and count as long ago. */
export const timeSince = (moment: number, now: number) => (moment < startOfDay(now, -1) ? now - moment : Infinity)
