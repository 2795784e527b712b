import { observable } from 'mobx'
import { updateOwnUser } from '#/core/actions/updateOwnUser'
import { LoadingOverlay } from '#/core/feedback/LoadingOverlay'
import { consent } from '#/core/permission/consent'
import { router } from '#/core/router/router'
import { error, localTableData, log, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { legalPages, pressed } from '#/core/tool'
import { host } from '#/platform/host'
import { os } from '#/platform/os'
import { splash } from '#/platform/splash'
import type { Identity } from '#contract'

/** Delay for the network to recover before another start. */
const RELOAD_DELAY_MS = 6000

export class MainModel {
  /** True while the consent dialog is open. */
  @observable accessor shwoCM = false
  @observable accessor netStatus = 2

  constructor() {
    if (os === 'ios') host.net().then(status => (this.netStatus = status), log.debug)
  }

  open() {
    if (os === 'android') void this.fetch()
  }

  async fetch() {
    this.shwoCM = !(await consent.isGiven())
  }

  onJobhuntPress = () =>
    this.choose('jobhunt', async () => {
      await this.keepAsGuest()
      const { phone, name } = appModel.user
      router.reset(phone && net.cookie && !name ? 'CRegister' : 'personGroup')
    })

  onRecruitPress = () =>
    this.choose('recruit', async () => {
      const { card } = appModel.user
      if (!net.cookie) {
        await this.keepAsGuest()
        void nav.go('account')
      } else if (card?.company) {
        await updateOwnUser({ setting: { identity: 'recruit' } })
        router.reset('corpGroup')
      } else {
        router.reset('cardV2')
      }
    })

  reloadApp = () => {
    LoadingOverlay.show()
    setTimeout(() => {
      LoadingOverlay.hide()
      splash.show()
      host.restart()
    }, RELOAD_DELAY_MS)
  }

  onAgree = async () => {
    this.shwoCM = false
    await consent.give()
  }

  onExitApp = () => {
    this.shwoCM = false
  }

  onBusinessLicense = () => legalPages.show('business_license')
  onHrLicense = () => legalPages.show('hr_license')

  /** Locked: a second press must not interleave with the first. */
  @pressed.repeatable private async choose(identity: Identity, goOn: () => Promise<void>) {
    this.shwoCM = os === 'android' && !(await consent.isGiven())
    if (this.shwoCM) return
    appModel.user.setting = { ...appModel.user.setting, identity }
    await this.keep(() => appModel.save({ user: appModel.user }))
    await goOn()
  }

  /** A guest's choice stays on the device until there is an account. */
  private keepAsGuest() {
    const { _id, setting, deviceId } = appModel.user
    return this.keep(async () => {
      await localTableData.clearAll()
      await localTableData.add('user', { _id, setting, deviceId, active: true })
    })
  }

  /** A full device must not stop the user; the choice is then valid until the app is closed. */
  private keep(write: () => Promise<unknown>) {
    return write().catch(error.perform)
  }
}
