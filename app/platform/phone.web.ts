import { AppState } from 'react-native'
import { os } from '#/platform/os'

export type Activity = 'active' | 'background' | 'inactive'

/** A page may not close itself: the phone's own screen covers it, from which the app is started anew. */
const leave = () => globalThis.document?.getElementById('left')?.removeAttribute('hidden')

/** What lies above the screens takes the press, as on Android; here it hears the Escape key for it. */
const isTakenAbove = () => {
  const isCovered = document.querySelector('[aria-modal=true]') !== null
  if (isCovered) document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }))
  return isCovered
}

/*
 * The browser's back button stands for Android's: one entry is kept ahead in its history, so that each press is
 * heard and leads nowhere else.
 */
const onBack = (pressed: () => boolean) => {
  if (os !== 'android') return { remove() {} }
  const stay = () => history.pushState(history.state, '')
  const heard = () => {
    stay()
    if (!isTakenAbove() && !pressed()) leave()
  }
  stay()
  addEventListener('popstate', heard)
  return { remove: () => removeEventListener('popstate', heard) }
}

/** A place that a phone shows in its map app. */
const asPage = (address: string) => {
  const [, latitude, longitude] = /^(?:geo|maps):.*q=([\d.-]+),([\d.-]+)$/.exec(address) ?? []
  return latitude ? `https://www.openstreetmap.org/?mlat=${latitude}&mlon=${longitude}&zoom=17` : address
}

export const phone = {
  onTypeSize() {},
  onActivity: (heard: (state: Activity) => void) =>
    AppState.addEventListener('change', state => heard(state === 'active' ? 'active' : 'background')),
  onBack,
  exitApp: leave,
  openUrl: async (address: string) => {
    if (/^appmarket:/.test(address)) throw new Error('A browser has no app market')
    globalThis.open(asPage(address), '_blank', 'noopener')
  },
  /** A page may not open them. */
  openSettings: async () => globalThis.alert('请在浏览器的网站设置中更改权限。'),
  stayLight: () => {},
  keyboardHeight: () => 0,
}
