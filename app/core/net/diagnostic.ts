import type { UserRecord } from '#/core/state/UserRecord'
import { device } from '#/platform/device'

/** Builds the request body that reports a problem, with the user and device concerned. */
export const diagnostic = async (type: 'token' | 'error', details: object, user: UserRecord) => {
  const deviceId = await device.uniqueId().catch(() => '')
  return { data: { data: { ...details, user, deviceId, type }, type: 'rn' as const } }
}
