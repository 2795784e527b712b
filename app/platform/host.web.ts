import type { host as phone } from './host'

/** Here the browser stands for the host; its events are raised by hand. */
export const host: typeof phone = {
  asksConsent: false,
  ready: () => {},
  net: async () => 2,
  restart: () => globalThis.location.reload(),
}
