import { AppState } from 'react-native'
import { os } from '#/platform/os'
import type { phone as system } from './phone'

/** So many presses of the back button are heard from here on. */
const ahead = () => Number(history.state?.ahead ?? 0)

const home = () => globalThis.document?.getElementById('left')

/** A page may not close itself: Android's own screen covers it, from which the app is started anew. */
const leave = () => {
  if (os === 'ios') return
  home()?.removeAttribute('hidden')
  if (ahead()) history.go(-ahead())
}

/** What lies above the screens takes the press, as on Android; here it hears the Escape key for it. */
const isTakenAbove = () => {
  const isCovered = document.querySelector('[aria-modal=true]') !== null
  if (isCovered) document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }))
  return isCovered
}

/** A browser keeps fifty entries, those of other pages among them. */
const MOST_AHEAD = 30

/*
 * The browser's way back stands for Android's button and for the swipe from an iPhone's edge: entries are kept ahead in
 * its history, so that each press is heard and leads nowhere else. Browsers skip what a page adds by itself, so each
 * touch of the person adds one.
 */
const onBack = (pressed: () => boolean) => {
  let last = ahead()
  const add = () => history.pushState({ ...history.state, ahead: ++last }, '')
  const heard = () => {
    const isBack = ahead() < last
    last = ahead()
    if (!isBack || !home()?.hidden) return
    if (!last) add()
    if (!isTakenAbove() && !pressed()) leave()
  }
  const touched = () => {
    // The steps of a page that is shown in a frame lie in the same history, and have to stay the last ones.
    if (last < MOST_AHEAD && home()?.hidden && !document.querySelector('iframe')) add()
  }
  if (!last) add()
  addEventListener('popstate', heard)
  addEventListener('click', touched, true)
  return {
    remove() {
      removeEventListener('popstate', heard)
      removeEventListener('click', touched, true)
    },
  }
}

/** A place that a phone shows in its map app. */
const asPage = (address: string) => {
  const [, latitude, longitude] = /^(?:geo|maps):.*q=([\d.-]+),([\d.-]+)$/.exec(address) ?? []
  return latitude ? `https://www.openstreetmap.org/?mlat=${latitude}&mlon=${longitude}&zoom=17` : address
}

export const phone: typeof system = {
  onTypeSize() {},
  onActivity: heard =>
    AppState.addEventListener('change', state => heard(state === 'active' ? 'active' : 'background')),
  onBack,
  exitApp: leave,
  openUrl: async address => {
    if (/^appmarket:/.test(address)) throw new Error('A browser has no app market')
    globalThis.open(asPage(address), '_blank', 'noopener')
  },
  /** A page may not open them. */
  openSettings: async () => globalThis.alert('请在浏览器的网站设置中更改权限。'),
  stayLight: () => {},
  keyboardHeight: () => 0,
}
