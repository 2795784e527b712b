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
    Image.clearDiskCache().finally(cleared)
  },
}
