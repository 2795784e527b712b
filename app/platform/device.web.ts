import app from '../../app.json'
import type { device as phone } from './device'

const asked = new URLSearchParams(globalThis.location?.search)
const key = '$deviceId'
let id: string | undefined

export const device: typeof phone = {
  /** The device's id: here one that the browser keeps. */
  async uniqueId() {
    id ??= localStorage.getItem(key) ?? `web-${Array.from(crypto.getRandomValues(new Uint32Array(4))).join('-')}`
    try {
      localStorage.setItem(key, id)
    } catch {
      // Without room for it the next start is another device.
    }
    return id
  },
  /** ?version=0.9.0 stands for another version of the app. */
  version: asked.get('version') ?? app.expo.version,
  /** ?manufacturer=HUAWEI stands for a phone of another maker. */
  manufacturer: asked.get('manufacturer') ?? '',
  isEmulator: false,
}
