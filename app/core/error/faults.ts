import { NoReply } from '#/platform/exchange'
import { codeOf } from './CustomError'

const kinds = ['TypeError', 'RangeError', 'ReferenceError', 'SyntaxError']

/** Offline or timed out: neither the server nor, in a browser, a part of the app could be reached. */
export const isOutOfReach = (failure: unknown) =>
  failure instanceof NoReply ||
  codeOf(failure) === 999 ||
  (failure instanceof Error && failure.name === 'AsyncRequireError')

/** A bug in the app itself: a retry will hardly help, and the developers have to hear of it. */
export const isFault = (failure: unknown): failure is Error =>
  failure instanceof Error && kinds.includes(failure.name) && !isOutOfReach(failure)

let send = (_: Error) => {}
/** Sets what reports bugs to the server, which this low floor cannot reach. */
export const hearFaults = (by: typeof send) => {
  send = by
}

/** Reports a bug to the developers; other failures are not reported. */
export const tellFault = (failure: unknown) => {
  if (isFault(failure)) send(failure)
}
