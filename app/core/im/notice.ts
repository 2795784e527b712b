import { error } from '#/core/error/error'
import { net } from '#/core/net/NetClient'
import { retryInBackground } from '#/core/net/retryInBackground'
import type { ItCaseCard, JobCard } from '#/core/storage/records/messages'
import type { AttachResumeEntry } from '#contract'

/** Delays before a notice is retried; of those to one person only the last one is. */
const RETRY_MS = [3000, 30_000]

/** Tells the other person's phone of a message, by a notice of the server. */
export const sendNotice = (to: string, toMsg: string, fromMsg: string) =>
  retryInBackground(`notice ${to}`, RETRY_MS, () => net.post('/api/message/push', { to, toMsg, fromMsg }, false))

/** Has the server write to the other person's mail address, of a position or with a resume. */
export const sendMail = async (
  from: string,
  to: string,
  option: JobCard | ItCaseCard | null,
  attachment?: AttachResumeEntry | '',
) => {
  await net.post('/api/message/sendEmail', { from, to, option, attachment }, false).catch(error.perform)
}
