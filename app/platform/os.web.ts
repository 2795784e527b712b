import type * as phone from './os'

const asked = new URLSearchParams(globalThis.location?.search)

/** Which phone this browser stands for: ?os=android or ?os=ios, and otherwise the one that it runs on. */
export const os: typeof phone.os =
  (asked.get('os') ?? (/Android/.test(globalThis.navigator?.userAgent) ? 'android' : 'ios')) === 'android'
    ? 'android'
    : 'ios'
/** ?api=31 stands for an older Android. */
export const apiLevel: typeof phone.apiLevel = os === 'android' ? Number(asked.get('api') ?? 34) : 0
