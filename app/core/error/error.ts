import { CustomError } from './CustomError'
import { report } from './report'
import { toUserMessage } from './toUserMessage'

/**
 * The app's error class together with `error.perform(failure)`, which tells the user about any failure. It ends most
 * error paths and never throws.
 */
export const error = Object.assign(CustomError, { perform: report, toUserMessage })
