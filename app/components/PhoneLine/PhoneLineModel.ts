import { delay } from 'es-toolkit/promise/delay'
import { observable } from 'mobx'
import { router } from '#/core/router/router'
import { CONST, helper, i, nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

const LONGEST = 11
/**
 * Timeout for locating the user: the list of regions then opens with the present one marked. Browsers never answer if
 * the question for the position stays open, or cannot be shown.
 */
const LOCATE_TIMEOUT_MS = 1000

/** Model of a phone number field. */
export class PhoneLineModel {
  /** National number, as typed. */
  @observable accessor phone = ''
  /** Country calling code without "+". */
  @observable accessor region: string = CONST.REGION.JP
  private isChosen = false

  /** The number in the server's format. */
  get number() {
    return this.region + this.phone
  }

  /** Autofill and pasted text may contain the calling code, blanks, hyphens and wide digits. */
  onPhoneChange = (text: string) => {
    const typed = text.normalize('NFKC').replace(/[^+\d]/g, '')
    const isInternational = typed.startsWith('+') || typed.length > LONGEST
    const whole = isInternational ? typed.replace(/^(\+|00)/, '') : ''
    const region = Object.values(CONST.REGION).find(code => whole.startsWith(code))
    // An unknown calling code must not be dropped: the rest would be another person's number.
    if (whole && !region && /^(\+|00)/.test(typed)) return toast.show(i('暂不支持该国家或地区的手机号码'))
    if (region) this.choose(region)
    this.phone = (region ? whole.slice(region.length) : typed).replace(/\D/g, '').slice(0, LONGEST)
  }

  onClearNumPress = () => {
    this.phone = ''
  }

  private choose(region: string) {
    this.isChosen = true
    this.region = region
  }

  /** Preselects the region of the phone's location, unless the user has chosen one. */
  async locate() {
    const region = await helper.getRegion(appModel.latitude, appModel.longitude)
    if (!this.isChosen) this.region = region
  }

  /** Reads the phone's location first. */
  protected async locateAnew() {
    await appModel.initPosition()
    await this.locate()
  }

  onRegionPress = async () => {
    const from = router.currentScene()
    if (!this.isChosen) await Promise.race([this.locateAnew(), delay(LOCATE_TIMEOUT_MS)])
    if (router.currentScene() === from) await this.chooseRegion(this.region)
  }

  /** Opens the list of regions; `localCode` is marked. */
  async chooseRegion(localCode?: string) {
    const answer = await nav.go('region', { localCode })
    if (answer) this.choose(answer.region)
  }
}
