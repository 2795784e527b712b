import type { otherWindows as phone } from './otherWindows'

const channel = new BroadcastChannel('kivo')

export const otherWindows: typeof phone & { notify(key: string): void } = {
  notify: key => channel.postMessage(key),
  onChange(listener) {
    channel.onmessage = ({ data }) => listener(data)
  },
  onSecret(key, listener) {
    addEventListener('storage', event => void (event.key === key && listener()))
  },
}
