import { NoReply } from '#/platform/exchange'
import { codeOf } from './CustomError'

const kinds = ['TypeError', 'RangeError', 'ReferenceError', 'SyntaxError']

/** Neither the server nor, in a browser, a part of the app could be reached. */
export const isOutOfReach = (failure: unknown) =>
  failure instanceof NoReply ||
  codeOf(failure) === 999 ||
  (failure instanceof Error && failure.name === 'AsyncRequireError')

/** Something in the app itself is broken: another try will hardly help, and somebody has to hear of it. */
export const isFault = (failure: unknown): failure is Error =>
  failure instanceof Error && kinds.includes(failure.name) && !isOutOfReach(failure)

let send = (_: Error) => {}
/** Whoever can reach the server takes the faults home. */
export const hearFaults = (by: typeof send) => {
  send = by
}

/** Tells those who maintain the app of a fault; of all else that failed nothing. */
export const tellFault = (failure: unknown) => {
  if (isFault(failure)) send(failure)
}
