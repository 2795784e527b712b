import { observable } from 'mobx'
import { LoadState } from '#/components/DetailFrame/LoadState'
import { error, i, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { clipboard } from '#/platform/clipboard'

export class CustomerServiceModel {
  readonly arrival = new LoadState()
  /** WeChat account and its QR code. */
  @observable accessor chat = ''
  @observable accessor image = ''

  open() {
    void this.init()
  }
  init = () =>
    this.arrival.of(async () => {
      const condition = { identity: appModel.user.setting?.identity, default: true } as const
      const { chat = '', path = '' } = await net.get('/api/customerService/get', { condition })
      this.chat = chat
      this.image = path
    })

  onCopyPress = async () => {
    try {
      await clipboard.write(this.chat)
      toast.show(i('复制成功'))
    } catch (failure) {
      await error.perform(failure)
    }
  }
}
