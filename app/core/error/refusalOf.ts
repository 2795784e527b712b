import { failureKind } from './failureKind'
import { wordsOf } from './toUserMessage'

/** The server's message if it has refused a request: a retry is useless then. */
export const refusalOf = (failure: unknown) => (failureKind(failure) === 'refused' ? wordsOf(failure) : undefined)

/** Reason why a page or list is empty. */
export interface LoadFailure {
  /** The server's message. */
  refusal?: string
  /** True for a bug or an outdated app; otherwise a retry may help. */
  isBroken: boolean
}
export const toLoadFailure = (failure: unknown): LoadFailure => ({
  refusal: refusalOf(failure),
  isBroken: ['fault', 'oldApp'].includes(failureKind(failure)),
})
