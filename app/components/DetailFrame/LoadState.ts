import { observable, observableRef } from 'mobx'
import { failureKind } from '#/core/error/failureKind'
import { type LoadFailure, toLoadFailure } from '#/core/error/refusalOf'
import { error, log, net } from '#/core/ServiceHub'

/** A record that is younger than this counts as current. */
const FRESH_MS = 60_000

/** Whether a page's record has come, and what it was that kept it away. */
export class LoadState {
  @observable accessor isThere = false
  @observableRef accessor failed: LoadFailure | undefined
  private isAsked = false
  private loadedAt = 0

  get hasFailed() {
    return this.failed !== undefined
  }

  /** The server's own words: with them, another try leads nowhere. */
  get refusal() {
    return this.failed?.refusal ?? ''
  }

  /** It is being loaded, and the page has nothing to show before. */
  get isAwaited() {
    return this.isAsked && !this.isThere
  }

  /** Loads the record. One that is there stays when it cannot be loaded anew. */
  of = (load: () => Promise<unknown>) => this.ask(load, false)

  /** The same for whoever comes back to the page: what they may no longer see goes, and the page says why. */
  again = (load: () => Promise<unknown>) => this.ask(load, true)

  /** The same without a sign of it, after a while: the person reads the page, and has asked for nothing. */
  async renew<Loaded>(load: () => Promise<Loaded>, show: (loaded: Loaded) => unknown) {
    const { changes } = net
    try {
      const loaded = await load()
      this.loadedAt = Date.now()
      // An answer from before a change that was made here meanwhile is stale.
      if (net.changes === changes) await show(loaded)
    } catch (failure) {
      if (['refused', 'signedOut'].includes(failureKind(failure))) this.fail(failure, true)
      else log.error(failure)
    }
  }

  /**
   * Whether the record is still there, before somebody is written to about it: a page may stay open for hours. One that
   * has only just been loaded is not requested again: on a slow line a first chat would open late.
   */
  async isStill(load: () => Promise<unknown>) {
    if (this.isThere && Math.abs(Date.now() - this.loadedAt) < FRESH_MS) return true
    try {
      await load()
      this.loadedAt = Date.now()
      return true
    } catch (failure) {
      this.fail(failure, true)
      return false
    }
  }

  private async ask(load: () => Promise<unknown>, isAgain: boolean) {
    this.failed = undefined
    this.isAsked = true
    try {
      await load()
      this.loadedAt = Date.now()
      this.isThere = true
    } catch (failure) {
      this.fail(failure, isAgain)
    }
  }

  private fail(failure: unknown, isAgain: boolean) {
    this.failed = toLoadFailure(failure)
    const isRefused = this.failed.refusal !== undefined
    // A list that has led here still shows it.
    if (isRefused) net.outdate()
    if (isAgain && isRefused) this.isThere = false
    // The page itself says why it has nothing to show.
    if (this.isThere || !isRefused) void error.perform(failure)
  }
}
