import { earlyRequests } from './earlyRequests.web'
import type { splash as phone } from './splash'

/** The page contains the splash screen. */
const boot = globalThis.document?.getElementById('boot')

export const splash: typeof phone = {
  longestMs: 10_000,
  show: () => boot?.removeAttribute('hidden'),
  async hide() {
    boot?.setAttribute('hidden', '')
    // The first tab sends its first requests while it renders.
    setTimeout(earlyRequests.end)
  },
}
