import { DAY, deviceCalendar, HOUR, readTime } from '#/core/helper/time'
import { helper, i } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import type { PlatformResumeItem, ReceivedAttachItem } from '#contract'

/** Text of the arrival time, and true if it was within the last day. */
export const arrivalOf = (createAt: string, now = Date.now()) => {
  const time = readTime(createAt)
  const passed = now - time.getTime()
  if (Number.isNaN(passed)) return { createAtDesc: '', isNewSend: false }
  if (passed <= DAY) {
    const hours = Math.round(passed / HOUR)
    return { createAtDesc: passed > HOUR ? hours + i('小时前') : i('刚刚收到'), isNewSend: passed < DAY }
  }
  const { year, month, day } = deviceCalendar(time)
  const date = `${month}月${day}日`
  const isThisYear = year === new Date(now).getFullYear()
  return { createAtDesc: isThisYear ? date : `${String(year).slice(-2)}年${date}`, isNewSend: false }
}

const MAX_LETTERS = 8
/** Shortens a name to the width of a row. */
export const shortened = (name: string) => (name.length > MAX_LETTERS ? `${name.slice(0, MAX_LETTERS)}...` : name)

const shared = ({ _id: id, user, snapshot, createAt }: ReceivedAttachItem | PlatformResumeItem) => ({
  id,
  avatar: user.avatar,
  sex: user.sex,
  name: snapshot.shortName,
  ...arrivalOf(createAt),
})

/** Row of a resume with a file. */
export const attachItem = ({ user, snapshot, ...receiveAttach }: ReceivedAttachItem) => {
  const [file] = receiveAttach.attach ?? []
  return {
    ...shared({ user, snapshot, ...receiveAttach }),
    isOnline: false as const,
    seeker: receiveAttach.postUser,
    receiveAttach,
    isRecommended: receiveAttach.resumeType === '1',
    file: file?.name ?? '',
    size: `${Math.round(file?.size ?? 0)}KB`,
  }
}

/** Row of an online resume that the platform has recommended. */
export const onlineItem = (item: PlatformResumeItem) => {
  const { language, birth, firstJob, vantage } = item.snapshot
  const age = helper.fullYearsSince(birth) ?? 0
  const facts = [
    CodeDictionary['1008'].text(language.japanese),
    age > 0 ? age + i('岁') : '',
    helper.workExperience(firstJob),
  ]
  return {
    ...shared(item),
    isOnline: true as const,
    seeker: item.userId,
    isRecommended: true,
    vantage,
    facts: facts.filter(Boolean),
  }
}

export type ReceivedResume = ReturnType<typeof attachItem> | ReturnType<typeof onlineItem>
