import type { ClearCache as phone } from './cache'

/** Uses the browser's Cache storage. */
export const ClearCache: typeof phone = {
  async getAppCacheSize(measured) {
    const { usage = 0 } = (await navigator.storage?.estimate()) ?? {}
    measured(String(Math.round(usage / 100_000) / 10), 'MB')
  },
  async clearAppCache(cleared) {
    const names = (await globalThis.caches?.keys()) ?? []
    await Promise.all(names.map(name => caches.delete(name)))
    cleared()
  },
}
