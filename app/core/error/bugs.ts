import { isRuntimeError } from '#/core/log/isRuntimeError'
import { failureKind } from './failureKind'

/** A bug in the app itself, as opposed to a request that was refused or did not go through. */
export const isBug = (failure: unknown): failure is Error => isRuntimeError(failure) && failureKind(failure) === 'fault'

let send = (_: Error) => {}
/** Sets what reports bugs to the server, which this low floor cannot reach. */
export const setBugReporter = (by: typeof send) => {
  send = by
}

/** Reports a bug to the developers; other failures are not reported. */
export const reportBug = (failure: unknown) => {
  if (isBug(failure)) send(failure)
}
