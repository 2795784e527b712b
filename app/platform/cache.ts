import { Directory, Paths } from 'expo-file-system'
import { Image } from 'expo-image'

/** What the app keeps only to be quick; everything of it can be had again. */
export const ClearCache = {
  /** Hands over a number and its unit. */
  getAppCacheSize(measured: (size: string, unit: string) => void) {
    const bytes = new Directory(Paths.cache).size ?? 0
    measured(String(Math.round(bytes / 100_000) / 10), 'MB')
  },
  clearAppCache(cleared: () => void) {
    for (const entry of new Directory(Paths.cache).list()) {
      try {
        entry.delete()
      } catch {
        // What is in use now goes the next time.
      }
    }
    // A cache that could not be cleared must not hold up whoever waits.
    Image.clearDiskCache().then(cleared, cleared)
  },
}
