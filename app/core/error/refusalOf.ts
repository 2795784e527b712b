import { CustomError } from './CustomError'
import { isFault } from './faults'

/** Failures of the line or of the app itself have no words for the person who asked. */
const isSilent = (code: number | string) => [401, 404, 408, 500, 999].includes(Number(code)) || /^E_/.test(String(code))

/** The server's own words where it has refused: with them, another try leads nowhere. */
export const refusalOf = (failure: unknown) =>
  failure instanceof CustomError && !isSilent(failure.code) ? String(failure.message) : undefined

/** Why a page or a list has nothing to show. */
export interface Reason {
  /** The server's own words. */
  refusal?: string
  /** Something in the app itself is broken; else it was the line. */
  isBroken: boolean
}
export const reasonOf = (failure: unknown): Reason => ({ refusal: refusalOf(failure), isBroken: isFault(failure) })
