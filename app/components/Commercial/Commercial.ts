import { observable, observableRef, when } from 'mobx'
import { error, helper, log } from '#/core/ServiceHub'
import { deviceStore } from '#/core/storage/deviceStore'
import { appModel } from '#/core/store/AppModel'
import type { BannerRecord } from '#contract'

interface Place {
  /** Device entry with the picture that was closed last: it stays away until the next launch. */
  key: Parameters<typeof deviceStore.closedPicture>[0]
  /** Flag that a pop-up was closed in this launch. */
  flag: 'showRecruit' | 'showHomepageC' | 'showHomepageB'
}

/** The pop-up of a tab, until the user closes it. */
export class Commercial {
  @observableRef accessor item: Partial<BannerRecord> = {}
  @observable accessor isShown = false
  private readonly place: Place

  constructor(place: Place) {
    this.place = place
  }

  private get closed() {
    return deviceStore.closedPicture(this.place.key)
  }

  /** Shows the tab's pop-up from the server, if it is due. */
  load = async (asked: Promise<Partial<BannerRecord> | undefined>) => {
    try {
      const [item = {}, closed] = await Promise.all([asked, this.closed.read()])
      this.item = item
      const { image, show, toPageType } = this.item
      const isDue = closed !== image || appModel[this.place.flag] === 'init'
      this.isShown = show === true && isDue && !(toPageType === 'appStore' && appModel.isNewVersion)
    } catch (failure) {
      log.error('No commercial', failure)
    }
  }

  /** Called when the tab is entered again: some pop-ups return each time. */
  again = () => {
    const { close, show } = this.item
    if (close && close !== 'allow' && show === true) this.isShown = true
  }

  onClose = async () => {
    this.isShown = false
    const { close, image = '' } = this.item
    if (close !== 'allow') return
    appModel[this.place.flag] = 'hide'
    await this.closed.write(image).catch(error.perform)
  }

  onPress = () => {
    void this.onClose()
    void helper.onBannerPress(this.item)
  }

  /** Resolves when the pop-up is closed, for messages that wait for it. */
  isGone = (signal: AbortSignal) => when(() => !this.isShown, { signal })
}
