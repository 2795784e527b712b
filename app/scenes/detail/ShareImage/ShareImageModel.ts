import { net, statis } from '#/core/ServiceHub'
import { pressed } from '#/core/tool'
import { images } from '#/platform/image'
import { type WechatScene, wechat } from '#/platform/wechat'

export class ShareImageModel {
  readonly image: string

  constructor({ image }: { image: string }) {
    this.image = image
  }

  onShareSessionPress = () => this.send('session', 0)
  onShareTimeLinePress = () => this.send('timeline', 1)

  @pressed.repeatable private async send(scene: WechatScene, kind: 0 | 1) {
    const file = await net.download({ key: this.image, end: '.png' })
    if (!file) return
    await wechat.shareImage(scene, await images.base64(file))
    statis.setPoint('Share', { type: '', mode: 'P', kind, ptype: '' })
  }
}
