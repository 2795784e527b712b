import { retry } from 'es-toolkit/function/retry'
import { error } from '#/core/error/error'
import { failureKind } from '#/core/error/failureKind'
import { signedInUserId } from '#/core/state/session'

/** The last work for each key: a retry of an older one would undo it. */
const newest = new Map<string, object>()

/**
 * Does what nobody waits for. Where the server may not have heard of it, it is retried after these delays, unless newer
 * work has the same key by then, or somebody else has signed in.
 */
export const retryInBackground = async (key: string, retryMs: readonly number[], work: () => Promise<unknown>) => {
  const me = signedInUserId()
  newest.set(key, work)
  const attempt = async () => {
    if (signedInUserId() === me && newest.get(key) === work) await work()
  }
  const delay = (at: number) => retryMs[at] ?? 0
  const shouldRetry = (failure: unknown) => failureKind(failure) === 'tryAgain'
  await retry(attempt, { retries: retryMs.length, delay, shouldRetry }).catch(error.perform)
  if (newest.get(key) === work) newest.delete(key)
}
