import { NativeModules } from 'react-native'

interface PushModule {
  deviceId(): Promise<string>
  syncBadge(count: string): void
}
const host: Partial<PushModule> = NativeModules.AliPush ?? {}

/** Push notifications: the service for them, which the host app runs. */
export const push = {
  /** The id under which the service knows this phone. */
  deviceId: async () => (await host.deviceId?.()) ?? '',
  /** The number on the app's icon. */
  syncBadge: (count: string) => host.syncBadge?.(count),
}
