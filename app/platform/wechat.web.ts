import { channel } from './channel'
import type { wechat as phone, WechatAnswer } from './wechat'

/** ?wechat=NAME simulates the WeChat user of this phone; ?wechat=none a phone without the app. */
const person = new URLSearchParams(globalThis.location?.search).get('wechat') ?? 'lin-yue'

/** Format of the local service: the account and a one-time text. */
const authorisation = (): WechatAnswer => ({ code: `wx-${person}.${Date.now().toString(36)}` })

/** Opened as an image, so that scripts in an SVG do not run. */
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
  // Many browsers cannot share: opens the page itself, whose address can be sent.
  share: (_scene, title, text, url) =>
    void (navigator.share ? navigator.share({ title, text, url }).catch(() => {}) : opens(url)),
  shareImage: (_scene, image) => shows(image),
  getWeiXinSupport: (_corpId, url) => opens(url),
}
