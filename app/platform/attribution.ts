import type AppsFlyer from 'react-native-appsflyer'

export interface AttributionOptions {
  key: string
  appId: string
  debug: boolean
  /** Called with data on the install and on deep links. */
  onData: (what: string, data: unknown) => void
}

let started: Promise<typeof AppsFlyer> | undefined
/** Only loaded in builds with a key: without its native module the SDK fails on import. */
const sdk = () => started ?? Promise.reject(new Error('attribution is off'))

export const attribution = {
  async start({ key, appId, debug, onData }: AttributionOptions) {
    if (!key) return
    started ??= import('react-native-appsflyer').then(module => module.default)
    const appsFlyer = await sdk()
    appsFlyer.onInstallConversionData(data => onData('install', data))
    appsFlyer.onDeepLink(data => onData('link', data))
    await appsFlyer.initSdk({
      devKey: key,
      appId,
      isDebug: debug,
      onInstallConversionDataListener: true,
      onDeepLinkListener: true,
      timeToWaitForATTUserAuthorization: 10,
    })
  },
  async id() {
    const appsFlyer = await sdk()
    return new Promise<string>((found, fail) =>
      appsFlyer.getAppsFlyerUID((error, id) => (error ? fail(error) : found(id))),
    )
  },
  setPerson: async (id: string) => (await sdk()).setCustomerUserId(id),
  event: async (name: string, values: object) => (await sdk()).logEvent(name, values),
}
