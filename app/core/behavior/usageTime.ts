import { postAndForget } from '#/core/net/postAndForget'
import { signedInSeekerId } from '#/core/state/session'

const minutesOf = (span: number) => Math.ceil(Math.round(span / 6000) / 10)

/** Counts the minutes for which a job seeker uses the app. */
export const recordDurationOfUsed = {
  /** Minutes counted and not yet sent. */
  durationMin: 0,
  /** When the span being measured began; 0 while none runs. */
  startRecordTime: 0,

  startRecord(force = false) {
    if (this.startRecordTime === 0 && (force || signedInSeekerId())) this.startRecordTime = Date.now()
  },

  endRecord(post = false) {
    if (this.startRecordTime === 0) return
    this.durationMin += Math.max(0, minutesOf(Date.now() - this.startRecordTime))
    if (post) void this.addUseTime()
  },

  async addUseTime() {
    const userId = signedInSeekerId()
    const useDuration = this.durationMin
    // Also what a person left behind who has signed out since: it is not the next one's.
    this.durationMin = this.startRecordTime = 0
    if (userId) await postAndForget('/api/user/recoredUseDuration', { userId, useDuration })
  },
}
