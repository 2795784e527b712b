import { delay } from 'es-toolkit/promise/delay'
import { observable } from 'mobx'
import { router } from '#/core/router/router'
import { CONST, helper, i, nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

const LONGEST = 11
/** The timeout for asking the server where the person is: the list of regions opens without a mark then. */
const LOCATE_TIMEOUT_MS = 1000

/** A phone number in the making, for the models of all forms that ask for one. */
export class PhoneLineModel {
  /** The national number, as typed. */
  @observable accessor phone = ''
  /** The calling code of the region, without "+". */
  @observable accessor region: string = CONST.REGION.JP
  private isChosen = false

  /** As the server knows it. */
  get number() {
    return this.region + this.phone
  }

  /** What the phone suggests or a person pastes may hold the calling code, blanks, hyphens and wide digits. */
  onPhoneChange = (text: string) => {
    const typed = text.normalize('NFKC').replace(/[^+\d]/g, '')
    const isInternational = typed.startsWith('+') || typed.length > LONGEST
    const whole = isInternational ? typed.replace(/^(\+|00)/, '') : ''
    const region = Object.values(CONST.REGION).find(code => whole.startsWith(code))
    // Without its calling code the rest would be somebody else's number.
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

  /** Takes the region in which the phone is, unless the person has chosen one. */
  async locate() {
    const region = await helper.getRegion(appModel.latitude, appModel.longitude)
    if (!this.isChosen) this.region = region
  }

  onRegionPress = async () => {
    const from = router.currentScene()
    if (!this.isChosen) {
      await appModel.initPosition()
      await Promise.race([this.locate(), delay(LOCATE_TIMEOUT_MS)])
    }
    if (router.currentScene() === from) await this.chooseRegion(this.region)
  }

  /** Opens the list of regions, with one marked. */
  async chooseRegion(localCode?: string) {
    const answer = await nav.go('region', { localCode })
    if (answer) this.choose(answer.region)
  }
}
