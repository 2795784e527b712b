import { NativeModules } from 'react-native'
import { channel } from './channel'

/** "session": one chat; "timeline": all contacts. */
export type WechatScene = 'session' | 'timeline'

/** Result of an authorisation: a code for the server, or WeChat's error number as a text. */
export interface WechatAnswer {
  code?: string
  error?: string
}

interface WechatModule {
  installed(): Promise<boolean>
  login(): void
  share(scene: WechatScene, title: string, description: string, link: string, thumbnail: string): void
  shareImage(scene: WechatScene, image: string): unknown
  getWeiXinSupport(corpId: string, url: string): void
}
const host: Partial<WechatModule> = NativeModules.WeChat ?? {}

/** The host's module for the WeChat app. Pictures are Base64 texts. */
export const wechat: WechatModule & { onCode(listener: (answer: WechatAnswer) => void): { remove(): void } } = {
  installed: async () => (await host.installed?.()) ?? false,
  /** Opens WeChat; `onCode` gets the result. */
  login: () => host.login?.(),
  onCode: listener => channel.listen('wechat-code', answer => listener((answer ?? {}) as WechatAnswer)),
  share: (...card) => host.share?.(...card),
  shareImage: (...picture) => host.shareImage?.(...picture),
  /** Opens the customer service chat. */
  getWeiXinSupport: (...service) => host.getWeiXinSupport?.(...service),
}
