import { byHand } from './byHand'
import { channel } from './channel'
import type { host as phone } from './host'

/*
 * Here the browser stands for the host. Its events are raised by hand from the page's console:
 * kivo.raise('browser-open', { path: '…?position=…' }).
 */
byHand({ raise: channel.send })

export const host: typeof phone = {
  asksConsent: false,
  ready: () => {},
  net: async () => 2,
  restart: () => globalThis.location.reload(),
}
