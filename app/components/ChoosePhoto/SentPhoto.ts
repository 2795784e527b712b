import { observable, observableRef, runInAction } from 'mobx'
import { failureKind } from '#/core/error/failureKind'
import { error, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ChosenPhoto, ImageRecord } from '#/platform/picker'
import { pictures } from '../CacheImage/pictures'

interface Way {
  /** Lets one upload through at a time. */
  inTurn?: <Result>(work: () => Promise<Result>) => Promise<Result>
  /** What is to be done with it on the server; until this has ended the photo is on its way. */
  take?: (id: string, file: ImageRecord) => unknown
}

/**
 * A chosen photo on its way to the server. It can be drawn as soon as it was made small. One that has failed stays, says
 * why, and can be sent again.
 */
export class SentPhoto {
  readonly key = net.objectid()
  /** The small copy on this device. */
  @observableRef accessor file: ImageRecord | undefined
  /** Its file id, once it was uploaded. */
  @observable accessor id = ''
  /** It waits no longer for others to be uploaded. */
  @observable accessor isNext: boolean
  /** Why it has not arrived, in words for the person. */
  @observable accessor reason = ''
  /** It has failed, and a retry may help. */
  @observable accessor mayTryAgain = false
  private readonly read: ChosenPhoto
  private readonly way: Way
  private readonly owner = appModel.user._id
  private isDropped = false

  constructor(read: ChosenPhoto, way: Way = {}) {
    this.read = read
    this.way = way
    this.isNext = !way.inTurn
    void this.send()
  }

  /** Nobody wants it any more. */
  drop() {
    this.isDropped = true
  }

  send = async () => {
    const { inTurn = work => work(), take } = this.way
    Object.assign(this, { reason: '', mayTryAgain: false })
    try {
      const file = this.file ?? (await this.read())
      runInAction(() => (this.file = file))
      await inTurn(async () => {
        if (this.isDropped) return
        runInAction(() => (this.isNext = true))
        // A race: somebody else may have signed in meanwhile, and it is not their photo.
        if (appModel.user._id !== this.owner) throw new error('E_SESSION_OVER')
        const id = this.id || (await this.upload(file))
        if (!this.isDropped) await take?.(id, file)
      })
    } catch (failure) {
      if (this.isDropped) return
      runInAction(() => {
        this.reason = error.inWords(failure)
        this.mayTryAgain = failureKind(failure) !== 'refused'
      })
      void error.perform(failure)
    }
  }

  private async upload({ path, mime }: ImageRecord) {
    // Others look at it, too.
    const { name } = await net.upload(path, { type: mime }, 'public', false)
    if (!name) throw new error(500)
    pictures.keep(name, path)
    runInAction(() => (this.id = name))
    return name
  }
}
