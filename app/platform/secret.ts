import * as SecureStore from 'expo-secure-store'
import { storage } from '#/platform/storage'

/** Marker in the ordinary store: the value is in the phone's credential store. */
const elsewhere = 'protected'
/** Readable while the phone is locked, for background starts; excluded from backups. */
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY }

const nameOf = (key: string) => `kivo.${key.replace(/\W/g, '')}`

/** Encrypted store for the signed-in user's credentials. */
export const secret = {
  async get(key: string) {
    const text = await storage.get(key)
    // The iOS keychain survives an uninstall: without a marker the value belongs to a former installation.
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
