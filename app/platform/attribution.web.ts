import type { attribution as phone } from './attribution'

/** No browser is an install that somebody could be credited with. */
const install = `browser-${Date.now()}`

export const attribution: typeof phone = {
  start: async () => {},
  id: async () => install,
  setPerson: async () => {},
  event: async () => 'noted',
}
