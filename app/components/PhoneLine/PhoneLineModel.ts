import { observable } from 'mobx'
import { CONST, helper, nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

const LONGEST = 11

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

  /** What the phone suggests or a person pastes may hold the calling code, blanks and hyphens. */
  onPhoneChange = (text: string) => {
    this.phone = text.replace(`+${this.region}`, '').replace(/\D/g, '').slice(0, LONGEST)
  }

  onClearNumPress = () => {
    this.phone = ''
  }

  /** Takes the region in which the phone is, unless the person has chosen one. */
  async locate() {
    const region = await helper.getRegion(appModel.latitude, appModel.longitude)
    if (!this.isChosen) this.region = region
  }

  onRegionPress = async () => {
    if (!this.isChosen) {
      await appModel.initPosition()
      await this.locate()
    }
    await this.chooseRegion(this.region)
  }

  /** Opens the list of regions, with one marked. */
  async chooseRegion(localCode?: string) {
    const answer = await nav.go('region', { localCode })
    if (!answer) return
    this.isChosen = true
    this.region = answer.region
  }
}
