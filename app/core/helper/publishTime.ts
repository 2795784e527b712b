import {
  type Calendar,
  type CalendarDay,
  deviceCalendar,
  HOUR,
  isSameDay,
  japanCalendar,
  readTime,
  type Time,
} from './time'

export interface PublishWords {
  /** Calendar that defines "this year" and "today". */
  calendar: Calendar
  justNow: string
  hoursAgo: (hours: number) => string
  thisYear: (day: CalendarDay) => string
  otherYear: (day: CalendarDay) => string
}

/** Relative time of publication: "just now" in the first hour, hours on the same day, then the date. */
export function publishTime(time: Time, words: PublishWords): string {
  const published = readTime(time)
  if (Number.isNaN(published.getTime())) return ''
  const now = new Date()
  if (words.calendar(published).year !== words.calendar(now).year) return words.otherYear(deviceCalendar(published))

  // The day changes an hour early: something an hour old at midnight belongs to the new day.
  const counted = new Date(published.getTime() + HOUR)
  if (now < counted) return words.justNow
  if (isSameDay(words.calendar(counted), words.calendar(now))) {
    return words.hoursAgo(Math.floor((now.getTime() - published.getTime()) / HOUR))
  }
  return words.thisYear(japanCalendar(counted))
}

const chinese: PublishWords = {
  calendar: deviceCalendar,
  justNow: '刚刚',
  hoursAgo: hours => `${hours}小时前`,
  thisYear: ({ month, day }) => `${month}月${day}日`,
  otherYear: ({ year, month, day }) => `${year}年${month}月${day}日`,
}

export const getPublishTime = (time: Time) => publishTime(time, chinese)
