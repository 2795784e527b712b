import { DeviceEventEmitter } from 'react-native'

/** The app-wide channel of named events, on which the phone's host also speaks. */
export const channel = {
  listen: (name: string, handler: (payload?: unknown) => void) => DeviceEventEmitter.addListener(name, handler),
  send: (name: string, payload?: unknown) => DeviceEventEmitter.emit(name, payload),
}
export type Subscription = ReturnType<typeof channel.listen>
