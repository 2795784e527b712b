import { isEqual } from 'es-toolkit/predicate/isEqual'
import { observable, observableRef } from 'mobx'
import { failureKind } from '#/core/error/failureKind'
import { error, net } from '#/core/ServiceHub'
import { isLongAgo } from '#/core/utils/isLongAgo'

/** What one request brings to a page that is made of several. */
export class Loaded<Value> {
  @observableRef accessor value: Value | undefined
  @observable accessor hasFailed = false
  private cameAt = 0
  /** The changes that had been sent when it was asked for. */
  private changes = 0
  private readonly ask: (waiting: boolean) => Promise<Value>
  private readonly isOwn: boolean

  /** `ask` hears whether the person waits for it. `isOwn`: what the person changes, such as a block, changes the answer. */
  constructor(ask: (waiting: boolean) => Promise<Value>, { isOwn = false } = {}) {
    this.ask = ask
    this.isOwn = isOwn
  }

  /** It has come, or will not for now. */
  get isSettled() {
    return this.hasFailed || this.value !== undefined
  }

  private get isOld() {
    return isLongAgo(this.cameAt) || (this.isOwn && this.changes !== net.changes)
  }

  /** Asks again for what has not come, or is out of date. */
  renew = async () => {
    if (this.hasFailed || (this.value !== undefined && this.isOld)) await this.load()
  }

  load = async (waiting = false) => {
    this.changes = net.changes
    try {
      const value = await this.ask(waiting)
      // What says the same is not drawn again.
      if (!isEqual(value, this.value)) this.value = value
      this.cameAt = Date.now()
      this.hasFailed = false
    } catch (failure) {
      this.hasFailed = true
      // What is there stays, and nobody has asked for news.
      if (this.value === undefined || failureKind(failure) !== 'tryAgain') await error.perform(failure)
    }
    return this.value
  }
}
