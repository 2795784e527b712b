import { isEqual } from 'es-toolkit/predicate/isEqual'
import { observable, observableRef } from 'mobx'
import { isOutOfReach } from '#/core/error/faults'
import { error } from '#/core/ServiceHub'
import { isLongAgo } from '#/core/tool/isLongAgo'

/** What one request brings to a page that is made of several. */
export class Loaded<Value> {
  @observableRef accessor value: Value | undefined
  @observable accessor hasFailed = false
  private cameAt = 0
  private readonly ask: (waiting: boolean) => Promise<Value>

  /** `ask` hears whether the person waits for it. */
  constructor(ask: (waiting: boolean) => Promise<Value>) {
    this.ask = ask
  }

  /** It has come, or will not for now. */
  get isSettled() {
    return this.hasFailed || this.value !== undefined
  }

  /** Asks again for what has not come, or long ago. */
  renew = async () => {
    if (this.hasFailed || (this.value !== undefined && isLongAgo(this.cameAt))) await this.load()
  }

  load = async (waiting = false) => {
    try {
      const value = await this.ask(waiting)
      // What says the same is not drawn again.
      if (!isEqual(value, this.value)) this.value = value
      this.cameAt = Date.now()
      this.hasFailed = false
    } catch (failure) {
      this.hasFailed = true
      // What is there stays, and nobody has asked for news.
      if (this.value === undefined || !isOutOfReach(failure)) await error.perform(failure)
    }
    return this.value
  }
}
