/** Functions that belong to no screen. */
export { logout } from './changeIdentity'
export { signedIn, signedInSeeker } from './signedIn'
export { tell } from './tell'
export { throttle } from './throttle'
export { downloadPages, getManufacturer, updateApp } from './updateApp'
export { recordDurationOfUsed } from './usageTime'
export { recordUserLog } from './userLog'
export { getWechatService } from './wechatService'
