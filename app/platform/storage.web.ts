import type { storage as phone } from './storage'

/** The key-value store of the browser. */
export const storage: typeof phone = {
  get: async key => localStorage.getItem(key),
  set: async (key, text) => localStorage.setItem(key, text),
  remove: async key => localStorage.removeItem(key),
  keys: async () => Object.keys(localStorage),
}
