import { observable } from 'mobx'
import { LoadingOverlay } from '#/core/feedback/LoadingOverlay'
import { router } from '#/core/router/router'
import { CONST, error, localTableData, log, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { host } from '#/platform/host'
import { os } from '#/platform/os'
import { phone } from '#/platform/phone'
import { splash } from '#/platform/splash'
import { storage } from '#/platform/storage'
import type { Identity } from '#contract'

/** The network may need a moment to come back before a new start is worth it. */
const RELOAD_PAUSE = 6000

const page = (name: string) => `${net.config.HOST}/static/html/${name}.html`

const browse = (address: string) => phone.openUrl(address).catch(() => log.error('An error occurred', address))

const show = (name: string) => router.open('webview', { url: page(name) })

export class MainModel {
  /** The consent dialog is shown. */
  @observable accessor shwoCM = false
  @observable accessor netStatus = 2

  constructor() {
    if (os === 'ios') void host.net().then(status => (this.netStatus = status))
  }

  open() {
    if (os === 'android') void this.fetch()
  }

  async fetch() {
    this.shwoCM = !(await this.hasAgreed())
  }

  onJobhuntPress = async () => {
    if (!(await this.mayChoose())) return
    await this.choose('jobhunt')
    await this.keepAsGuest()
    const { phone: number, name } = appModel.user
    router.reset(number && net.cookie && !name ? 'CRegister' : 'personGroup')
  }

  onRecruitPress = async () => {
    if (!(await this.mayChoose())) return
    await this.choose('recruit')
    if (!net.cookie) {
      await this.keepAsGuest()
      void nav.go('account')
    } else if (appModel.user.card?.company) await this.enterAsRecruiter()
    else router.reset('cardV2')
  }

  reloadApp = () => {
    LoadingOverlay.show()
    setTimeout(() => {
      LoadingOverlay.hide()
      splash.show()
      host.restart()
    }, RELOAD_PAUSE)
  }

  onAgree = async () => {
    this.shwoCM = false
    await storage.set(CONST.KEY_AGREEPOLICY, 'agree')
  }

  onExitApp = () => {
    this.shwoCM = false
  }

  goLicense = () => browse(page('license_jp'))
  goPrivacy = () => browse(page('privacy_jp'))
  onBusinessLicense = () => show('business_license')
  onHrLicense = () => show('hr_license')

  private async enterAsRecruiter() {
    const { _id: id = '', setting } = appModel.user
    try {
      await net.put('/api/user/update', { id, data: { setting } })
      router.reset('corpGroup')
    } catch (failure) {
      await error.perform(failure)
    }
  }

  private async choose(identity: Identity) {
    appModel.user.setting = { ...appModel.user.setting, identity }
    await appModel.save({ user: appModel.user })
  }

  /** What a guest chooses stays on the device until there is an account for it. */
  private async keepAsGuest() {
    const { _id, setting, deviceId } = appModel.user
    await localTableData.clearAll()
    await localTableData.add('user', { _id, setting, deviceId, active: true })
  }

  private async hasAgreed() {
    return (await storage.get(CONST.KEY_AGREEPOLICY)) === 'agree'
  }

  private async mayChoose() {
    if (os === 'ios' || (await this.hasAgreed())) return true
    this.shwoCM = true
    return false
  }
}
