import { observableRef } from 'mobx'
import type { PhotoTaker } from '#/components/ChoosePhoto/mayGoOut'
import { SentPhoto } from '#/components/ChoosePhoto/SentPhoto'
import { helper, i, toast } from '#/core/ServiceHub'
import { oneAtATime } from '#/core/tool'
import { queue } from '#/core/utils/queue'
import type { ChosenPhoto } from '#/platform/picker'

/** Stored on the server, by its file id. */
interface StoredPhoto {
  readonly key: string
  readonly id: string
}
/** A photo of a form; without an id it has not arrived yet. */
export type Photo = StoredPhoto | SentPhoto

const isMissing = (photo: Photo): photo is SentPhoto => photo instanceof SentPhoto && !photo.id

/** The photos of a form, in an order that the person gives them. Chosen ones are in it from the start. */
export class PhotoList implements PhotoTaker {
  readonly limit: number
  @observableRef accessor photos: readonly Photo[] = []
  private readonly once = oneAtATime('repeatable')
  private readonly inTurn = queue()

  constructor(limit: number, ids: readonly string[] = []) {
    this.limit = limit
    this.set(ids)
  }

  /** The file ids of those that are on the server. */
  get ids() {
    return this.photos.map(({ id }) => id).filter(Boolean)
  }
  get sent() {
    return this.photos.filter(isMissing)
  }
  /** What is left of it with a form that is given back. */
  get toKeep() {
    return this.ids
  }
  set toKeep(ids) {
    this.set(ids)
  }
  get room() {
    return this.limit - this.photos.length
  }

  /** Puts others in place of those that are on the server. */
  set = (ids: readonly string[]) => {
    const known = (id: string) => this.photos.find(photo => photo.id === id) ?? { key: id, id }
    this.photos = [...ids.map(known), ...this.sent]
  }
  order = (photos: readonly Photo[]) => {
    this.photos = photos
  }
  remove = (removed: Photo) => {
    if (removed instanceof SentPhoto) removed.drop()
    this.photos = this.photos.filter(photo => photo !== removed)
  }

  /** From the album, unless the person takes them another way. They are uploaded one by one while the person goes on. */
  add = (choose: () => Promise<ChosenPhoto[] | false> = () => helper.picPermissions(this.room)) =>
    this.once(async () => {
      const chosen = (await choose()) || []
      if (chosen.length > this.room) return toast.confirm(i('提示'), i(`不能超过${this.limit}张`), [i('确定')])
      const { inTurn } = this
      this.photos = [...this.photos, ...chosen.map(photo => new SentPhoto(photo, { inTurn }))]
    })
}
