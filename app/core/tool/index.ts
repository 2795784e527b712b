/** Functions that belong to no screen. */
export { signedInSeeker } from './seeker'
export { tell } from './tell'
export { throttle } from './throttle'
export { recordDurationOfUsed } from './usageTime'
export { recordUserLog } from './userLog'
