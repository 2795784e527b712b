import { Arrival } from '#/components/DetailFrame/Arrival'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { SavedSwitch } from '#/core/tool'
import type { ServerUser, UserSetting } from '#contract'

/** Settings that were not read are not written over. */
export class NoticeModel {
  readonly arrival = new Arrival()
  readonly sound = this.settingSwitch('sound')
  readonly disturb = this.settingSwitch('disturb')
  readonly receiveEmail = new SavedSwitch({ save: isOn => this.save({ closeReceiveEmail: !isOn }) })
  private setting: UserSetting = {}

  private settingSwitch(field: 'sound' | 'disturb') {
    return new SavedSwitch({
      save: async isOn => {
        const setting = { ...this.setting, [field]: isOn }
        await this.save({ setting })
        this.setting = setting
      },
    })
  }

  open() {
    void this.init()
  }

  init = () =>
    this.arrival.of(async () => {
      const { setting = {}, closeReceiveEmail } = await net.get('/api/user/get', { id: appModel.user._id ?? '' }, false)
      this.setting = setting
      this.sound.isOn = Boolean(setting.sound)
      this.disturb.isOn = Boolean(setting.disturb)
      this.receiveEmail.isOn = !closeReceiveEmail
    })

  private async save(data: Partial<ServerUser>) {
    await net.put('/api/user/update', { id: appModel.user._id ?? '', data })
    await appModel.save({ user: { ...appModel.user, ...data } })
  }
}
