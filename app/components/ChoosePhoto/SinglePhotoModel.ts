import { observable, observableRef, runInAction } from 'mobx'
import { ActionSheet } from '#/core/feedback/ActionSheet'
import { getPendingPhotos } from '#/core/permission/images'
import { translateForScreen } from '#/core/router/translateForScreen'
import type { ChosenPhoto, ImageRecord } from '#/platform/picker'
import { album } from './fromAlbum'
import { asked, comingPhoto, isAsked, type LeftPhoto, PhotoUpload, readAgain } from './PhotoUpload'
import type { UploadField } from './readyToSubmit'

/** It was still being made small. */
const unread: ImageRecord = { path: '', mime: '' }

/** What a person chooses: a photo of theirs, a picture that is stored already by its file id, or nothing. */
export type Choice = ChosenPhoto | string | undefined

/**
 * The place of a single photo, such as a portrait or a logo. A new one shows there at once; it is taken over by its file
 * id when it has arrived.
 */
export class SinglePhotoModel implements UploadField {
  @observableRef accessor photo: PhotoUpload | undefined
  take: (id: string) => unknown
  /** The person is being asked for another one. */
  @observable accessor isAsked = false
  private returned?: string

  constructor(take: (id: string) => unknown = () => {}) {
    this.take = take
  }

  get sent() {
    return this.photo ? [this.photo] : []
  }
  get isChoosing() {
    return this.isAsked && album.isAsked
  }
  /** What lies over the place. */
  get shown() {
    return this.isChoosing ? comingPhoto : this.photo
  }

  /** What is left of one that has not arrived, with a form that is given back. */
  get toKeep() {
    if (this.isChoosing) return asked
    return this.photo && !this.photo.isRefused ? (this.photo.file ?? unread) : null
  }
  set toKeep(file: ImageRecord | null) {
    // A form may be given back more than once, until its person goes on with it.
    if (!file || this.returned === file.path) return
    this.returned = file.path
    void this.comeBack(file)
  }
  private async comeBack(file: ImageRecord) {
    const read = isAsked(file) ? async () => (await getPendingPhotos('avatar'))[0]?.() : readAgain(file)
    const there = await read().catch(() => undefined)
    if (!this.photo && (there || !isAsked(file))) this.place({ id: '', file: there })
  }

  /** Asks for another one. One that has failed can also be sent again, or taken out. */
  change = async (choose: () => Promise<Choice>) => {
    const { photo } = this
    if (!photo?.reason) return this.ask(choose)
    const ways = [
      ...(photo.mayTryAgain ? [{ text: translateForScreen('重新上传'), go: photo.send }] : []),
      { text: translateForScreen('选择其他照片'), go: () => this.ask(choose) },
      { text: translateForScreen('不使用这张照片'), go: this.clear },
    ]
    return ActionSheet.offer(ways, translateForScreen('取消'))
  }

  private async ask(choose: () => Promise<Choice>) {
    album.isAsked = false
    this.isAsked = true
    try {
      await this.use(await choose())
    } finally {
      // Not before its photo stands there: a form that waits would go out without it.
      this.isAsked = false
    }
  }

  /** The newest choice counts. */
  use = async (choice: Choice) => {
    if (!choice) return
    this.clear()
    if (typeof choice === 'string') return void (await this.take(choice))
    this.place(choice)
  }

  private place(chosen: ChosenPhoto | LeftPhoto) {
    const take = async (id: string) => {
      await this.take(id)
      if (this.photo === photo) this.clear()
    }
    const photo = new PhotoUpload(chosen, { take })
    runInAction(() => (this.photo = photo))
  }

  clear = () => {
    this.photo?.drop()
    this.photo = undefined
  }
}
