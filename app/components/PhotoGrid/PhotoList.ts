import { observableRef } from 'mobx'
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
  private readonly once = oneAtATime()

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

  /** From the album, unless the person takes them another way. What has been uploaded stays when a later one fails. */
  add = (choose: () => Promise<ImageRecord[] | false> = () => helper.picPermissions(this.room)) =>
    this.once(async () => {
      try {
        const photos = (await choose()) || []
        if (photos.length > this.room) return toast.confirm(i('提示'), i(`不能超过${this.limit}张`), [i('确定')])
        for (const { path, mime } of photos) {
          LoadingOverlay.show(PATIENCE)
          const { name } = await net.upload(path, { type: mime }, 'public', false)
          if (name) this.ids = [...this.ids, name]
        }
      } catch (failure) {
        await error.perform(failure)
      } finally {
        LoadingOverlay.hide()
      }
    })
}
