import type { attribution as phone } from './attribution'

/** Browsers have no installs to attribute: an id for this page. */
const install = `browser-${Date.now()}`

export const attribution: typeof phone = {
  start: async () => {},
  id: async () => install,
  setPerson: async () => {},
  event: async () => 'noted',
}
