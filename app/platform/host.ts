import { reloadAppAsync } from 'expo'
import { NativeModules } from 'react-native'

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
    modules.KivoSystem?.ready()
  },
  net: async () => (await modules.KivoSystem?.net?.()) ?? 2,
  isReplaced: async () => false,
  restart: () => (modules.RNRestart ? modules.RNRestart.restart() : void reloadAppAsync()),
}
