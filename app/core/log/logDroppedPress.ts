import { Log } from './Log'

/** Logs why a press was ignored; `rule` begins with the name of the guard. */
export const logDroppedPress = (rule: string) => Log.debug(`Press dropped by ${rule}`)
