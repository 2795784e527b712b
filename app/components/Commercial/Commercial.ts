import { observable, observableRef, when } from 'mobx'
import { pictures } from '#/components/CacheImage/pictures'
import { error, helper, log } from '#/core/ServiceHub'
import { deviceStore } from '#/core/storage/deviceStore'
import { appModel } from '#/core/store/AppModel'
import { lastPress } from '#/platform/lastPress'
import type { BannerRecord } from '#contract'

/** Timeout for the picture: later the pop-up would interrupt a reader. */
const PICTURE_MS = 3000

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
  /** True if the pop-up would have interrupted the user: it opens when the tab is entered again. */
  private isDeferred = false
  private enteredAt = performance.now()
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
      if (show === true && isDue && !(toPageType === 'appStore' && appModel.isNewVersion)) await this.open()
      else this.isShown = false
    } catch (failure) {
      log.error('No commercial', failure)
    }
  }

  /** Opens the pop-up with its picture, unless the user has begun to read or to press. */
  private async open() {
    const { image = '' } = this.item
    pictures.want(image, true)
    const isThere = () => pictures.get(image, true) !== undefined
    await when(isThere, { timeout: PICTURE_MS }).catch(log.debug)
    // A press may also have hit the pop-up itself, which is loaded again while it is shown.
    this.isDeferred = !this.isShown && (!isThere() || lastPress.isTouchedSince(this.enteredAt))
    this.isShown ||= !this.isDeferred
  }

  /** Called when the tab is entered again: some pop-ups return each time. */
  again = () => {
    this.enteredAt = performance.now()
    const { close, show } = this.item
    if (show === true && (this.isDeferred || (close && close !== 'allow'))) void this.open()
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
