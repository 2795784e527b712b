import { channel } from './channel'
import type { host as phone } from './host'

/** Here the browser stands for the host; its other events are raised by hand. */
export const host: typeof phone = {
  asksConsent: false,
  /** The address is the link that has opened the app, once: loading the page anew does not follow it again. */
  ready() {
    if (!globalThis.location.search || history.state?.isFollowed) return
    history.replaceState({ isFollowed: true }, '')
    channel.send('browser-open', { path: globalThis.location.href })
  },
  net: async () => 2,
  restart: () => globalThis.location.reload(),
}
