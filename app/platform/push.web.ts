import type { push as phone } from './push'

/** Pages get no push notifications; an installed web app has a badge on its icon. */
export const push: typeof phone = {
  isAvailable: false,
  deviceId: async () => '',
  syncBadge: count => void navigator.setAppBadge?.(Number(count)).catch(() => {}),
}
