import { channel } from './channel'
import type { wechat as phone, WechatAnswer } from './wechat'

/** ?wechat=NAME names the person who is signed in to WeChat on this phone; ?wechat=none is a phone without the app. */
const person = new URLSearchParams(globalThis.location?.search).get('wechat') ?? 'lin-yue'

/** As the local service reads it: whose account it is, and a text that serves once. */
const authorisation = (): WechatAnswer => ({ code: `wx-${person}.${Date.now().toString(36)}` })

/** In a window of its own, as a picture: nothing in it runs. The local service draws SVG. */
const shows = (image: string) => {
  const kind = atob(image.slice(0, 8)).startsWith('<') ? 'svg+xml' : 'png'
  const page = globalThis.open('', '_blank')
  const picture = page?.document.createElement('img')
  if (!picture) return
  picture.src = `data:image/${kind};base64,${image}`
  page?.document.body.append(picture)
}

const opens = (address: string) => void globalThis.open(address, '_blank', 'noopener')

export const wechat: typeof phone = {
  installed: async () => person !== 'none',
  login: () => void setTimeout(() => channel.send('wechat-code', authorisation()), 300),
  onCode: heard => channel.listen('wechat-code', answer => heard((answer ?? {}) as WechatAnswer)),
  // Many browsers offer no sharing: the page itself then opens, whose address can be sent.
  share: (_scene, title, text, url) =>
    void (navigator.share ? navigator.share({ title, text, url }).catch(() => {}) : opens(url)),
  shareImage: (_scene, image) => shows(image),
  getWeiXinSupport: (_corpId, url) => opens(url),
}
