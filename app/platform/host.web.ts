import { channel } from './channel'
import type { host as phone } from './host'

const TIMEOUT_MS = 10_000

/** Here the browser stands for the host; its other events are raised by hand. */
export const host: typeof phone = {
  asksConsent: false,
  /** The address is the link that has opened the app, once: loading the page anew does not follow it again. */
  ready() {
    if (!globalThis.location.search || history.state?.isFollowed) return
    history.replaceState({ ...history.state, isFollowed: true }, '')
    channel.send('browser-open', { path: globalThis.location.href })
  },
  net: async () => 2,
  /** The server hands out another version of the app by now than the one that runs. */
  async isReplaced() {
    const page = await fetch('/', { signal: AbortSignal.timeout(TIMEOUT_MS) })
      .then(reply => (reply.ok ? reply.text() : ''))
      .catch(() => '')
    const own = [...document.querySelectorAll('script[src][defer]')].map(script => script.getAttribute('src') ?? '')
    // A gateway or a hotspot may answer with a page of its own.
    const isKivo = /<script[^>]* src="[^"]*"[^>]* defer/.test(page)
    return isKivo && !own.every(path => page.includes(path))
  },
  restart: () => globalThis.location.reload(),
}
