import AsyncStorage from '@react-native-async-storage/async-storage'
import { throwStorageFull } from './throwStorageFull'

const texts = {
  get: (key: string) => AsyncStorage.getItem(key),
  set: (key: string, text: string) => AsyncStorage.setItem(key, text).catch(throwStorageFull),
  remove: (key: string) => AsyncStorage.removeItem(key),
  keys: (): Promise<readonly string[]> => AsyncStorage.getAllKeys(),
}

/** Key-value store of the device. */
export const storage = {
  ...texts,
  /** Phones have one window. */
  isShared: false as boolean,
  /** All writes of `work` are stored at its end, in one step: the phone may end the app at any moment. */
  async atomic<Result>(_key: string, work: (own: typeof texts) => Promise<Result>) {
    const written = new Map<string, string>()
    const removed = new Set<string>()
    const result = await work({
      ...texts,
      get: async key => written.get(key) ?? (removed.has(key) ? null : texts.get(key)),
      async set(key, text) {
        written.set(key, text)
      },
      async remove(key) {
        written.delete(key)
        removed.add(key)
      },
    })
    if (written.size) await AsyncStorage.multiSet([...written]).catch(throwStorageFull)
    const gone = [...removed].filter(key => !written.has(key))
    if (gone.length) await AsyncStorage.multiRemove(gone)
    return result
  },
}
