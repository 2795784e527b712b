import { observable, observableRef, runInAction } from 'mobx'
import { LoadingOverlay } from '#/core/feedback/LoadingOverlay'
import { error, helper, i, net, toast } from '#/core/ServiceHub'
import { oneAtATime } from '#/core/tool'
import type { ImageRecord } from '#/platform/picker'

const UPLOAD_TIMEOUT_SECONDS = 60

/** The photos of a form by their file ids, in an order that the person gives them. */
export class PhotoList {
  readonly limit: number
  @observableRef accessor ids: readonly string[]
  /** How many are on their way while the person goes on. */
  @observable accessor coming = 0
  private readonly once = oneAtATime()
  private sent = Promise.resolve(true)

  constructor(limit: number, ids: readonly string[] = []) {
    this.limit = limit
    this.ids = ids
  }

  /** What is left of it with a form that is given back. */
  get toKeep() {
    return this.ids
  }
  set toKeep(ids) {
    this.ids = ids
  }
  get room() {
    return this.limit - this.ids.length - this.coming
  }
  set = (ids: readonly string[]) => {
    this.ids = ids
  }
  remove = (id: string) => {
    this.ids = this.ids.filter(kept => kept !== id)
  }

  /**
   * From the album, unless the person takes them another way. What has been uploaded stays when a later one fails. With
   * `isQuiet` the person goes on meanwhile, and may choose more.
   */
  add = (choose: () => Promise<ImageRecord[] | false> = () => helper.picPermissions(this.room), isQuiet = false) =>
    this.once(async () => {
      try {
        const photos = (await choose()) || []
        if (photos.length > this.room) return toast.confirm(i('提示'), i(`不能超过${this.limit}张`), [i('确定')])
        if (isQuiet) this.sendMeanwhile(photos)
        else await this.upload(photos, () => LoadingOverlay.show(UPLOAD_TIMEOUT_SECONDS))
      } finally {
        if (!isQuiet) LoadingOverlay.hide()
      }
    })

  /** Waits for what is on its way; false: some of it did not come. */
  arrived = async () => !this.coming || this.sent

  /** What is chosen later waits for what is on its way. */
  private sendMeanwhile(photos: readonly ImageRecord[]) {
    const before = this.arrived()
    let left = photos.length
    this.coming += left
    const send = async () => {
      const isWhole = await before
      try {
        await this.upload(photos, undefined, () => {
          left--
          this.coming--
        })
        return isWhole
      } catch (failure) {
        void error.perform(failure)
        return false
      } finally {
        runInAction(() => (this.coming -= left))
      }
    }
    this.sent = send()
  }

  private async upload(photos: readonly ImageRecord[], onNext?: () => void, onCome?: () => void) {
    for (const { path, mime } of photos) {
      onNext?.()
      const { name } = await net.upload(path, { type: mime }, 'public', false)
      runInAction(() => {
        if (name) this.ids = [...this.ids, name]
        onCome?.()
      })
    }
  }
}
