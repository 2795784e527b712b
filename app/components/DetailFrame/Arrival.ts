import { observable } from 'mobx'
import { isFault } from '#/core/error/faults'
import { refusalOf } from '#/core/error/refusalOf'
import { error, net } from '#/core/ServiceHub'

/** Whether a page's record has come, and what it was that kept it away. */
export class Arrival {
  @observable accessor isThere = false
  @observable accessor hasFailed = false
  /** That was no matter of the line. */
  @observable accessor isBroken = false
  /** The server's own words: with them, another try leads nowhere. */
  @observable accessor refusal = ''
  private isAsked = false

  /** It is being loaded, and the page has nothing to show before. */
  get isAwaited() {
    return this.isAsked && !this.isThere
  }

  /** Loads the record. One that is there stays when it cannot be loaded anew. */
  of = (load: () => Promise<unknown>) => this.ask(load, false)

  /** The same for whoever comes back to the page: what they may no longer see goes, and the page says why. */
  again = (load: () => Promise<unknown>) => this.ask(load, true)

  private async ask(load: () => Promise<unknown>, isAgain: boolean) {
    this.hasFailed = false
    this.isAsked = true
    try {
      await load()
      this.isThere = true
    } catch (failure) {
      this.hasFailed = true
      this.isBroken = isFault(failure)
      const words = refusalOf(failure)
      this.refusal = words ?? ''
      // A list that has led here still shows it, and is renewed once it is seen again.
      if (words !== undefined) net.changes++
      if (isAgain && words !== undefined) this.isThere = false
      // The page itself says why it has nothing to show.
      if (this.isThere || words === undefined) void error.perform(failure)
    }
  }
}
