import { observable, observableRef } from 'mobx'
import { error } from '#/core/ServiceHub'

/** What one request brings to a page that is made of several. */
export class Answer<Value> {
  @observableRef accessor value: Value | undefined
  @observable accessor hasFailed = false
  private readonly ask: (waiting: boolean) => Promise<Value>

  /** `ask` hears whether the person waits for it. */
  constructor(ask: (waiting: boolean) => Promise<Value>) {
    this.ask = ask
  }

  /** It has come, or will not for now. */
  get isSettled() {
    return this.hasFailed || this.value !== undefined
  }

  load = async (waiting = false) => {
    try {
      this.value = await this.ask(waiting)
      this.hasFailed = false
    } catch (failure) {
      this.hasFailed = true
      await error.perform(failure)
    }
    return this.value
  }
}
