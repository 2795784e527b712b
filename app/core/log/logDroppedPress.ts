import { Log } from './Log'

/** Says why a press did nothing: `rule` begins with the name of what has dropped it. */
export const logDroppedPress = (rule: string) => Log.debug(`Press dropped by ${rule}`)
