import { Arrival } from '#/components/DetailFrame/Arrival'
import { readMe } from '#/core/actions/readMe'
import { saveMe } from '#/core/actions/saveMe'
import { appModel } from '#/core/store/AppModel'
import { SavedSwitch } from '#/core/tool'
import type { ServerUser } from '#contract'

/** What the phone knows of the settings shows at once, on a slow line, too; the server's answer corrects it. */
export class NoticeModel {
  readonly arrival = new Arrival()
  readonly sound = this.settingSwitch('sound')
  readonly disturb = this.settingSwitch('disturb')
  readonly receiveEmail = new SavedSwitch({
    save: isOn => saveMe({ closeReceiveEmail: !isOn }, { waiting: false }),
    read: () => this.read(),
  })

  private settingSwitch(field: 'sound' | 'disturb') {
    return new SavedSwitch({
      save: isOn => saveMe({ setting: { [field]: isOn } }, { waiting: false }),
      read: () => this.read(),
    })
  }

  open() {
    const { user } = appModel
    if (user.setting?.sound !== undefined) this.show(user)
    void this.init()
  }

  init = () => this.arrival.of(() => this.read())

  private async read() {
    this.show(await readMe(false))
  }

  private show({ setting, closeReceiveEmail }: Partial<ServerUser>) {
    this.sound.isOn = Boolean(setting?.sound)
    this.disturb.isOn = Boolean(setting?.disturb)
    this.receiveEmail.isOn = !closeReceiveEmail
    this.arrival.isThere = true
  }
}
