import type { push as phone } from './push'

/** A page gets no push notices; its icon can carry a number where it is installed as an app. */
export const push: typeof phone = {
  deviceId: async () => '',
  syncBadge: count => void navigator.setAppBadge?.(Number(count)).catch(() => {}),
}
