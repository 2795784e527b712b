import AsyncStorage from '@react-native-async-storage/async-storage'
import { noRoom } from './noRoom'

/** The key-value store of the device. */
export const storage = {
  get: (key: string) => AsyncStorage.getItem(key),
  set: (key: string, text: string) => AsyncStorage.setItem(key, text).catch(noRoom),
  remove: (key: string) => AsyncStorage.removeItem(key),
  keys: (): Promise<readonly string[]> => AsyncStorage.getAllKeys(),
}
