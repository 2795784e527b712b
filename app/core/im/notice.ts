import { retry } from 'es-toolkit/function/retry'
import { error } from '#/core/error/error'
import { failureKind } from '#/core/error/failureKind'
import { net } from '#/core/net/NetClient'
import { signedIn } from '#/core/state/session'
import type { ItCaseCard, JobCard } from '#/core/storage/records/messages'
import type { AttachResumeEntry } from '#contract'

/** Delays before a notice is retried that the server may not have received. */
const RETRY_MS = [3000, 30_000]

const isWorthIt = (failure: unknown) => failureKind(failure) === 'tryAgain'

/** The last notice to each person: older ones are not retried. */
const newest = new Map<string, object>()

/** Tells the other person's phone of a message, by a notice of the server. */
export const sendNotice = async (to: string, toMsg: string, fromMsg: string) => {
  const me = signedIn()
  const notice = { to, toMsg, fromMsg }
  newest.set(to, notice)
  const send = async () => {
    if (signedIn() === me && newest.get(to) === notice) await net.post('/api/message/push', notice, false)
  }
  const rules = { retries: RETRY_MS.length, delay: (at: number) => RETRY_MS[at] ?? 0, shouldRetry: isWorthIt }
  await retry(send, rules).catch(error.perform)
}

/** Has the server write to the other person's mail address, of a position or with a resume. */
export const sendMail = async (
  from: string,
  to: string,
  option: JobCard | ItCaseCard | null,
  attachment?: AttachResumeEntry | '',
) => {
  await net.post('/api/message/sendEmail', { from, to, option, attachment }, false).catch(error.perform)
}
