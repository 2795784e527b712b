import type { UserRecord } from '#/core/state/UserRecord'
import { device } from '#/platform/device'

/** What the server is told when something is amiss on a phone: what it was, whose phone, and which one. */
export const diagnostic = async (type: 'token' | 'error', details: object, user: UserRecord) => {
  const deviceId = await device.uniqueId().catch(() => '')
  return { data: { data: { ...details, user, deviceId, type }, type: 'rn' as const } }
}
