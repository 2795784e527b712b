import { DeviceEventEmitter } from 'react-native'

/** App-wide event channel, shared with the phone's host. */
export const channel = {
  listen: (name: string, handler: (payload?: unknown) => void) => DeviceEventEmitter.addListener(name, handler),
  send: (name: string, payload?: unknown) => DeviceEventEmitter.emit(name, payload),
}
export type Subscription = ReturnType<typeof channel.listen>
