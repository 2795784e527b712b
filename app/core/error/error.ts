import { CustomError } from './CustomError'
import { report } from './report'
import { toUserMessage } from './toUserMessage'

/**
 * A failure of the app's own, and what becomes of any: `error.perform(failure)` tells the person. It is the end of
 * nearly every failure path and never fails.
 */
export const error = Object.assign(CustomError, { perform: report, inWords: toUserMessage })
