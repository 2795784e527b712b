import { DeviceEventEmitter } from 'react-native'
import { os } from '#/platform/os'
import { byHand } from './byHand'
import { channel } from './channel'

/*
 * Here the browser stands for the host. Its events are raised by hand from the page's console:
 * kivo.raise('browser-open', { path: '…?position=…' }).
 */
byHand({ raise: channel.send })

/** ?consent=wait leaves the privacy terms unanswered until kivo.raise('agree-policy'). */
const agreed = os === 'android' && !new URLSearchParams(globalThis.location?.search).get('consent')
const agree = () => {
  if (DeviceEventEmitter.listenerCount('agree-policy')) channel.send('agree-policy')
  else setTimeout(agree, 20)
}
if (agreed) agree()

export const host = {
  ready: () => {},
  net: async () => 2,
  restart: () => globalThis.location.reload(),
}
