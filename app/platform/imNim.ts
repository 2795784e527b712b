import type { ImInstance, ImOptions, ImService } from './im'
import { loadSdk } from './imSdk'

/** What the app calls of the NIM client SDK. */
export interface NimSdk {
  NIM: { getInstance(options: ImOptions & Readonly<Record<string, unknown>>): ImInstance }
  usePlugin?(plugins: { rnfs: object }): void
}

/** The messaging service NIM. Its SDK is no part of this project: a deployment installs it beside. */
export const nim: ImService = {
  async getInstance(options) {
    const sdk = await loadSdk()
    return sdk.NIM.getInstance({ ...options })
  },
}
