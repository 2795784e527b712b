import { NativeModules } from 'react-native'

/** What the host app offers its script side; a build without a module does without it. */
interface HostModules {
  KivoSystem?: { ready(): void; net?(): Promise<number> }
  RNRestart?: { restart(): void }
}
const modules: HostModules = NativeModules

export const host = {
  /** Tells the host that the script side is up. */
  ready: () => modules.KivoSystem?.ready(),
  net: async () => (await modules.KivoSystem?.net?.()) ?? 2,
  restart: () => modules.RNRestart?.restart(),
}
