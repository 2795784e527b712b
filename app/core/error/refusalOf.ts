import { failureKind } from './failureKind'
import { wordsOf } from './toUserMessage'

/** The server's own words where it has refused: with them, another try leads nowhere. */
export const refusalOf = (failure: unknown) => (failureKind(failure) === 'refused' ? wordsOf(failure) : undefined)

/** Why a page or a list has nothing to show. */
export interface LoadFailure {
  /** The server's own words. */
  refusal?: string
  /** Something in the app itself is broken, or too old; else another try may help. */
  isBroken: boolean
}
export const toLoadFailure = (failure: unknown): LoadFailure => ({
  refusal: refusalOf(failure),
  isBroken: ['fault', 'oldApp'].includes(failureKind(failure)),
})
