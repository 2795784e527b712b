import { Arrival } from '#/components/DetailFrame/Arrival'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { SavedSwitch } from '#/core/tool'
import type { ServerUser, UserChanges } from '#contract'

/** Settings that were not read are not written over. */
export class NoticeModel {
  readonly arrival = new Arrival()
  readonly sound = this.settingSwitch('sound')
  readonly disturb = this.settingSwitch('disturb')
  readonly receiveEmail = new SavedSwitch({ save: isOn => this.saveWhole({ closeReceiveEmail: !isOn }) })

  /** Only what was turned goes out: another phone may have changed the rest. */
  private settingSwitch(field: 'sound' | 'disturb') {
    return new SavedSwitch({
      save: isOn => this.save({ [`setting.${field}`]: isOn }, { setting: { ...appModel.user.setting, [field]: isOn } }),
    })
  }

  private saveWhole = (data: Partial<ServerUser>) => this.save(data, data)

  open() {
    void this.init()
  }

  init = () =>
    this.arrival.of(async () => {
      const { setting = {}, closeReceiveEmail } = await net.get('/api/user/get', { id: appModel.user._id ?? '' }, false)
      this.sound.isOn = Boolean(setting.sound)
      this.disturb.isOn = Boolean(setting.disturb)
      this.receiveEmail.isOn = !closeReceiveEmail
    })

  private async save(data: UserChanges, here: Partial<ServerUser>) {
    await net.put('/api/user/update', { id: appModel.user._id ?? '', data })
    await appModel.save({ user: { ...appModel.user, ...here } })
  }
}
