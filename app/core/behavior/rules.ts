import { DAY, startOfDay, timeSince } from '#/core/helper/time'
import type { MessageRecord, ViewRecord } from '#/core/storage/records/behavior'

export interface Behaviour {
  isOn: boolean
  isPaused: boolean
  /** Time of the last recommendation; not positive if there was none. */
  lastTime: number
  views: readonly ViewRecord[]
  messages: readonly MessageRecord[]
}

interface Verdict {
  /** True if positions should be recommended now. */
  ask: boolean
  /** Reason for the debug log. */
  reason?: string
  /** Start or end of the 30 days without recommendations. */
  pause?: 'begins' | 'over'
}

const distinct = (values: string[]) => new Set(values.filter(Boolean)).size

const hasSentResume = (messages: readonly MessageRecord[], today: number, tomorrow: number) =>
  messages.some(
    ({ actionType, textType, data, time }) =>
      actionType === 'send' &&
      textType === 'attachment' &&
      data.sendAttachmentConfirm === 'accept' &&
      Boolean(data.fileId) &&
      time >= today &&
      time < tomorrow,
  )

/** Decides if positions are recommended; the first matching rule applies. */
export const judge = ({ isOn, isPaused, lastTime, views, messages }: Behaviour, now: number): Verdict => {
  if (!isOn) return { ask: false, reason: '==========推送开关是关闭的===========' }

  const wasRecommended = lastTime > 0
  const since = wasRecommended ? timeSince(lastTime, now) : Infinity
  // A timestamp in the future comes from a wrong clock: restart the 30 days.
  const isAhead = wasRecommended && since === Infinity
  if (isPaused && (isAhead || since <= 30 * DAY)) {
    return { ask: false, reason: '==========30天之内不再推送了===========', pause: isAhead ? 'begins' : undefined }
  }
  const pause = isPaused ? (wasRecommended ? 'over' : 'begins') : undefined

  const today = startOfDay(now)
  const ask = (reason: string) => ({ ask: true, reason, pause }) as const
  if (since < Infinity && lastTime >= today) {
    return { ask: false, reason: '==========当天已经推送过了===========', pause }
  }
  if (since < 7 * DAY) return ask('校验通过 --7天之内推送过')

  if (hasSentResume(messages, today, startOfDay(now, -1))) return ask('校验通过 --校验当天是否有发送简历的情况')

  const isRecent = ({ time }: { time: number }) => time >= startOfDay(now, 6) && time <= now
  const seen = views.filter(view => view.type === 'position' && isRecent(view))
  if (distinct(seen.map(({ positionId }) => positionId)) > 10) return ask('校验通过 --检验近7天的浏览职位记录')

  const sent = messages.filter(message => message.actionType === 'send' && isRecent(message))
  if (distinct(sent.map(({ to }) => to)) > 2) return ask('校验通过 --检查最近7天沟通过2个人以上')
  return { ask: false, pause }
}
