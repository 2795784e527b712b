import * as SecureStore from 'expo-secure-store'
import { storage } from '#/platform/storage'

/** Stands in the ordinary store for a value that the phone's credential store holds. */
const elsewhere = 'protected'
/** Readable when the phone wakes the app behind its lock; never part of a backup. */
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY }

const nameOf = (key: string) => `kivo.${key.replace(/\W/g, '')}`

/** Credentials of the signed-in person, by key like every other entry, but always encrypted. */
export const secret = {
  async get(key: string) {
    const text = await storage.get(key)
    // The credential store of an iPhone outlives the app: without the entry here it is another installation's.
    if (!text) return null
    if (text === elsewhere) return SecureStore.getItemAsync(nameOf(key), options)
    await secret.set(key, text)
    return text
  },
  async set(key: string, value: string) {
    await SecureStore.setItemAsync(nameOf(key), value, options)
    await storage.set(key, elsewhere)
  },
  async remove(key: string) {
    await storage.remove(key)
    await SecureStore.deleteItemAsync(nameOf(key), options)
  },
}
