import { postAndForget } from '#/core/net/postAndForget'
import { signedInSeekerId } from '#/core/state/session'

const minutesOf = (span: number) => Math.ceil(Math.round(span / 6000) / 10)

/** Measures a job seeker's usage time in minutes. */
export const recordDurationOfUsed = {
  /** Measured minutes that have not been sent. */
  durationMin: 0,
  /** Start of the present measurement; 0 if stopped. */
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
    // Also discards the minutes of a user who has signed out since.
    this.durationMin = this.startRecordTime = 0
    if (userId) await postAndForget('/api/user/recoredUseDuration', { userId, useDuration })
  },
}
