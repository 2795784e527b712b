import { Directory, Paths } from 'expo-file-system'
import { Image } from 'expo-image'

/** Cached files, all of which can be downloaded again. */
export const ClearCache = {
  /** Calls back with a number and its unit. */
  getAppCacheSize(measured: (size: string, unit: string) => void) {
    const bytes = new Directory(Paths.cache).size ?? 0
    measured(String(Math.round(bytes / 100_000) / 10), 'MB')
  },
  clearAppCache(cleared: () => void) {
    for (const entry of new Directory(Paths.cache).list()) {
      try {
        entry.delete()
      } catch {
        // Files in use are removed the next time.
      }
    }
    // A failed clean-up must not block the caller.
    Image.clearDiskCache().then(cleared, cleared)
  },
}
