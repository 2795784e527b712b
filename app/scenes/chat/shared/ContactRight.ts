import { error, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

/** Whether a recruiter may do more than write to somebody: they must have published something that fits. */
export class ContactRight {
  /** Unknown until the server has said so. */
  isTouch: unknown
  private readonly chat: { readonly to: string }
  /** Between partners an engineer counts, too. */
  private readonly talent?: true

  constructor(chat: { readonly to: string }, talent?: true) {
    this.chat = chat
    this.talent = talent
  }

  async renew() {
    const condition = { boss: appModel.user._id ?? '', talent: this.talent, to: this.chat.to }
    this.isTouch = undefined
    this.isTouch = await net.get('/api/itPosition/itPositionNumber', { condition }, false)
  }

  /** Else `refuse` says why not. What could not be asked before is asked now. */
  async isGranted(refuse: () => void) {
    try {
      if (this.isTouch === undefined) await this.renew()
      if (this.isTouch) return true
      refuse()
    } catch (failure) {
      void error.perform(failure)
    }
    return false
  }
}
