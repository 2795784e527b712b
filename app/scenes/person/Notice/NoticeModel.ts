import { Arrival } from '#/components/DetailFrame/Arrival'
import { saveMe } from '#/core/actions/saveMe'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { SavedSwitch } from '#/core/tool'

/** Settings that were not read are not written over. */
export class NoticeModel {
  readonly arrival = new Arrival()
  readonly sound = this.settingSwitch('sound')
  readonly disturb = this.settingSwitch('disturb')
  readonly receiveEmail = new SavedSwitch({ save: isOn => saveMe({ closeReceiveEmail: !isOn }) })

  /** Only what was turned goes out: another phone may have changed the rest. */
  private settingSwitch(field: 'sound' | 'disturb') {
    return new SavedSwitch({ save: isOn => saveMe({ [`setting.${field}`]: isOn }) })
  }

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
}
