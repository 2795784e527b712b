import type { ImInstance, ImLog, ImOptions, ImService } from './im'
import { loadSdk } from './imSdk'

type NimOptions = Omit<ImOptions, 'ondisconnect'> & {
  logFunc: (...values: unknown[]) => void
  ondisconnect(reason?: { code?: unknown }): unknown
}

/** Used methods of the NIM SDK. */
export interface NimSdk {
  NIM: { getInstance(options: NimOptions): ImInstance }
  usePlugin?(plugins: { rnfs: object }): void
}

/** The SDK declares a function, but calls its methods. */
const asFunction = ({ debug, log, info, warn, error }: ImLog) =>
  Object.assign((...values: unknown[]) => log(...values), { debug, log, info, warn, error })

/** Expired token: the SDK reports it like a lost connection, but does not reconnect. */
const REFUSED = 302

/** Adapter for the messaging service NIM. Deployments install its SDK separately. */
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
