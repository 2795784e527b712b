import { isRuntimeError } from '#/core/log/isRuntimeError'
import { failureKind } from './failureKind'

/** True for a bug in the app itself, as opposed to a refused or failed request. */
export const isBug = (failure: unknown): failure is Error => isRuntimeError(failure) && failureKind(failure) === 'fault'

let send = (_: Error) => {}
/** Injects the function that reports bugs to the server: this module must not import the network layer. */
export const setBugReporter = (by: typeof send) => {
  send = by
}

/** Reports a bug to the developers; ignores other failures. */
export const reportBug = (failure: unknown) => {
  if (isBug(failure)) send(failure)
}
