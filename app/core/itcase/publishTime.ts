import { type PublishWords, publishTime } from '#/core/helper/publishTime'
import { japanCalendar, type Time } from '#/core/helper/time'
import { i } from '#/data/I18n'

const japanese = (): PublishWords => ({
  calendar: japanCalendar,
  justNow: i('ただ今'),
  hoursAgo: hours => hours + i('時間前'),
  thisYear: ({ month, day }) => `${month}/${day}`,
  otherYear: ({ year, month, day }) => `${String(year).slice(-2)}/${month}/${day}`,
})

export function getPublishTime(time: Time): string {
  const text = publishTime(time, japanese())
  return text && `${text} ${i('発表')}`
}
