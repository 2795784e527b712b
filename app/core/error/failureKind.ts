import { NetworkError } from '#/platform/sendRequest'
import { CustomError, codeOf } from './CustomError'
import { toReadableText } from './toReadableText'

/**
 * What has become of a request:
 * - `refused`: the server said no, in words for the person, or the phone or the person did. Another try leads nowhere.
 * - `tryAgain`: the same request may go through later, as it is. It may also have arrived, with its answer lost.
 * - `signedOut`: so it may once the person has signed in again.
 * - `oldApp`: the server takes it from a newer app only.
 * - `fault`: the app itself is broken, or asked for something that cannot be. A retry will hardly help.
 */
export type FailureKind = 'refused' | 'tryAgain' | 'signedOut' | 'oldApp' | 'fault'

const kinds = new Map<unknown, FailureKind>([
  [401, 'signedOut'],
  // The device has lost what belongs to the session.
  ['E_TOKEN', 'signedOut'],
  ['E_SESSION_OVER', 'signedOut'],
  ['E_LOW_VERSION', 'oldApp'],
  [404, 'fault'],
  [408, 'tryAgain'],
  [413, 'refused'],
  [425, 'tryAgain'],
  [429, 'tryAgain'],
  [999, 'tryAgain'],
])
const isServerError = (code: unknown) => typeof code === 'number' && code >= 500 && code < 600

/** Timeouts, and a part of the app that a browser could not load. */
const names = ['TimeoutError', 'AbortError', 'AsyncRequireError']
const hasEndedEarly = (failure: unknown) =>
  failure instanceof NetworkError || (failure instanceof Error && names.includes(failure.name))

const unanswered = new WeakSet<object>()
/** Marks the failure of a request that something else has answered: a gateway, a hotspot, half a reply. */
export const markAsGatewayReply = <Failure extends Error>(failure: Failure) => {
  unanswered.add(failure)
  return failure
}

/** The one place that tells failures apart: screens, lists, forms, chats and uploads ask it what to do. */
export const failureKind = (failure: unknown): FailureKind => {
  const code = codeOf(failure)
  if (hasEndedEarly(failure) || isServerError(code)) return 'tryAgain'
  // A gateway knows nothing of what there is, but much of how large a request may be.
  if (failure instanceof Error && unanswered.has(failure) && code !== 401 && code !== 413) return 'tryAgain'
  const known = kinds.get(code)
  if (known) return known
  if (/^E_/.test(String(code))) return 'refused'
  return failure instanceof CustomError && toReadableText(failure.message) ? 'refused' : 'fault'
}
