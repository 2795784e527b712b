import { Arrival } from '#/components/DetailFrame/Arrival'
import { readMe } from '#/core/actions/readMe'
import { saveMe } from '#/core/actions/saveMe'
import { SavedSwitch } from '#/core/tool'

/** Settings that were not read are not written over. */
export class NoticeModel {
  readonly arrival = new Arrival()
  readonly sound = this.settingSwitch('sound')
  readonly disturb = this.settingSwitch('disturb')
  readonly receiveEmail = new SavedSwitch({ save: isOn => saveMe({ closeReceiveEmail: !isOn }, { waiting: false }) })

  private settingSwitch(field: 'sound' | 'disturb') {
    return new SavedSwitch({ save: isOn => saveMe({ setting: { [field]: isOn } }, { waiting: false }) })
  }

  open() {
    void this.init()
  }

  init = () =>
    this.arrival.of(async () => {
      const { setting = {}, closeReceiveEmail } = await readMe(false)
      this.sound.isOn = Boolean(setting.sound)
      this.disturb.isOn = Boolean(setting.disturb)
      this.receiveEmail.isOn = !closeReceiveEmail
    })
}
