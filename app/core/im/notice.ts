import { error } from '#/core/error/error'
import { net } from '#/core/net/NetClient'
import { retryInBackground } from '#/core/net/retryInBackground'
import type { ItCaseCard, JobCard } from '#/core/storage/records/messages'
import type { AttachResumeEntry } from '#contract'

/** Retry delays; only the last notice to a person is retried. */
const RETRY_MS = [3000, 30_000]

/** Sends a push notice about a message to the other person's phone. */
export const sendNotice = (to: string, toMsg: string, fromMsg: string) =>
  retryInBackground(`notice ${to}`, RETRY_MS, () => net.post('/api/message/push', { to, toMsg, fromMsg }, false))

/** Sends a mail to the other person, about a position or with a resume. */
export const sendMail = async (
  from: string,
  to: string,
  option: JobCard | ItCaseCard | null,
  attachment?: AttachResumeEntry | '',
) => {
  await net.post('/api/message/sendEmail', { from, to, option, attachment }, false).catch(error.perform)
}
