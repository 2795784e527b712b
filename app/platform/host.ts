import { reloadAppAsync } from 'expo'
import { DeviceEventEmitter, Linking, NativeModules } from 'react-native'

/** A host tells of the link that has opened the app; without one the system does. */
const hearLinks = () => {
  const tell = (path?: string | null) => path && DeviceEventEmitter.emit('browser-open', { path })
  Linking.addEventListener('url', ({ url }) => tell(url))
  void Linking.getInitialURL().then(tell, () => {})
}

/** What the host app offers its script side; a build without a module does without it. */
interface HostModules {
  EventSender?: { addListener?(name: string): void }
  KivoSystem?: { ready(): void; net?(): Promise<number> }
  RNRestart?: { restart(): void }
}
const modules: HostModules = NativeModules

export const host = {
  /** On Android the host asks for consent to the terms and tells of it; a build without one leaves that to the app. */
  asksConsent: Boolean(modules.EventSender),
  /** Tells the host that the script side is up. */
  ready() {
    // On an iPhone a module's events are dropped until it knows of a listener; from the first one on all of them come.
    modules.EventSender?.addListener?.('receive-notice')
    if (modules.KivoSystem) modules.KivoSystem.ready()
    else hearLinks()
  },
  net: async () => (await modules.KivoSystem?.net?.()) ?? 2,
  isReplaced: async () => false,
  restart: () => (modules.RNRestart ? modules.RNRestart.restart() : void reloadAppAsync()),
}
