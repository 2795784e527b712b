import type { ImInstance, ImLog, ImOptions, ImService } from './im'
import { loadSdk } from './imSdk'

type NimOptions = Omit<ImOptions, 'ondisconnect'> & {
  logFunc: (...values: unknown[]) => void
  ondisconnect(reason?: { code?: unknown }): unknown
}

/** What the app calls of the NIM client SDK. */
export interface NimSdk {
  NIM: { getInstance(options: NimOptions): ImInstance }
  usePlugin?(plugins: { rnfs: object }): void
}

/** The SDK declares a function and calls its methods. */
const asFunction = ({ debug, log, info, warn, error }: ImLog) =>
  Object.assign((...values: unknown[]) => log(...values), { debug, log, info, warn, error })

/** An expired token: the SDK reports it like a lost connection, but does not reconnect. */
const REFUSED = 302

/** The messaging service NIM. Its SDK is no part of this project: a deployment installs it beside. */
export const nim: ImService = {
  async getInstance(options) {
    const sdk = await loadSdk()
    return sdk.NIM.getInstance({
      ...options,
      logFunc: asFunction(options.logFunc),
      ondisconnect: reason => (reason?.code === REFUSED ? options.onerror(reason) : options.ondisconnect()),
    })
  },
}
