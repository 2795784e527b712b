import { observable, observableRef, runInAction } from 'mobx'
import { LoadingOverlay } from '#/core/feedback/LoadingOverlay'
import { error, helper, i, net, toast } from '#/core/ServiceHub'
import { oneAtATime } from '#/core/tool'
import type { ImageRecord } from '#/platform/picker'

/** Seconds: a photo is waited for. */
const PATIENCE = 60

/** The photos of a form by their file ids, in an order that the person gives them. */
export class PhotoList {
  readonly limit: number
  @observableRef accessor ids: readonly string[]
  /** How many are on their way while the person goes on. */
  @observable accessor coming = 0
  private readonly once = oneAtATime()
  private uploading: Promise<unknown> = Promise.resolve()

  constructor(limit: number, ids: readonly string[] = []) {
    this.limit = limit
    this.ids = ids
  }

  get room() {
    return this.limit - this.ids.length
  }
  set = (ids: readonly string[]) => {
    this.ids = ids
  }
  remove = (id: string) => {
    this.ids = this.ids.filter(kept => kept !== id)
  }

  /**
   * From the album, unless the person takes them another way. What has been uploaded stays when a later one fails. With
   * `isQuiet` the person goes on meanwhile.
   */
  add = (choose: () => Promise<ImageRecord[] | false> = () => helper.picPermissions(this.room), isQuiet = false) =>
    this.once(async () => {
      try {
        const photos = (await choose()) || []
        if (photos.length > this.room) return toast.confirm(i('提示'), i(`不能超过${this.limit}张`), [i('确定')])
        this.uploading = this.upload(photos, isQuiet)
        await this.uploading
      } catch (failure) {
        await error.perform(failure)
      } finally {
        if (!isQuiet) LoadingOverlay.hide()
      }
    })

  /** Waits for what is on its way; false: some of it did not come. */
  arrived = async () => {
    if (!this.coming) return true
    return this.uploading.then(
      () => true,
      () => false,
    )
  }

  private async upload(photos: readonly ImageRecord[], isQuiet: boolean) {
    if (isQuiet) this.coming = photos.length
    try {
      for (const { path, mime } of photos) {
        if (!isQuiet) LoadingOverlay.show(PATIENCE)
        const { name } = await net.upload(path, { type: mime }, 'public', false)
        runInAction(() => {
          if (name) this.ids = [...this.ids, name]
          if (isQuiet) this.coming--
        })
      }
    } finally {
      this.coming = 0
    }
  }
}
