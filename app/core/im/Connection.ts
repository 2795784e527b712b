import { CONFIG } from '#/core/CONFIG'
import { CONST } from '#/core/CONST'
import { error } from '#/core/error/error'
import { failureKind } from '#/core/error/failureKind'
import { Log as log } from '#/core/log/Log'
import { forgetImToken, imToken } from '#/core/net/storedSession'
import { signedInUserId } from '#/core/state/session'
import { type ImInstance, type ImOptions, messaging } from '#/platform/im'
import { imLogger } from './ImLogger'

/** Rate limit: where a new token is refused, too, the next one is fetched only after so long. */
const RENEWAL_MS = 60_000
/** Delay before a failed connection is retried, as while the phone is offline. */
const RETRY_MS = 15_000

type Handlers = Omit<ImOptions, 'appKey' | 'account' | 'token' | 'logFunc'>

/** The signed-in person's connection to the messaging service. It reconnects until it holds. */
export class Connection {
  /** The last one; a former person's stays until the next one's is made. */
  instance?: ImInstance
  isUp = false
  private account?: string
  private readonly handlers: Handlers
  /** Settles when the last attempt to connect has ended. */
  private opening?: Promise<void>
  private renewedAt = 0
  private retry?: ReturnType<typeof setTimeout>

  constructor(handlers: Handlers) {
    this.handlers = handlers
  }

  /** Connects the signed-in person; a second call only renews what the connection works with. */
  open(): Promise<void> {
    clearTimeout(this.retry)
    const opening = this.connect()
    this.opening = opening
    opening.catch(failure => {
      // Whose session has ended signs in first.
      if (this.opening === opening && failureKind(failure) !== 'signedOut') this.retryIn(RETRY_MS)
    })
    return opening
  }

  close() {
    clearTimeout(this.retry)
    if (!this.instance) return
    this.isUp = false
    console.log('Im销毁')
    this.instance.destroy({})
    this.instance = undefined
  }

  get isOwn() {
    return this.account === signedInUserId()
  }

  /** The signed-in person's, if there is one. */
  get own() {
    return this.isOwn ? this.instance : undefined
  }

  /** Waits for the connection that is being made, as after the start; retries at once where that has failed. */
  async reached() {
    await this.opening?.catch(() => this.open())
    return this.own
  }

  /**
   * After an error the service does not reconnect by itself. The token may have ended: a sign-out on another phone ends
   * it.
   */
  async renew(failure: unknown) {
    this.isUp = false
    await forgetImToken()
    const wait = RENEWAL_MS - Math.abs(Date.now() - this.renewedAt)
    if (wait <= 0) return this.reopen()
    this.close()
    this.opening = Promise.reject(failure)
    this.opening.catch(() => this.retryIn(wait))
  }

  private retryIn(wait: number) {
    clearTimeout(this.retry)
    this.retry = setTimeout(() => this.isUp || this.reopen().catch(log.error), wait)
  }

  private async reopen() {
    if (!signedInUserId()) return
    this.renewedAt = Date.now()
    this.close()
    try {
      await this.open()
    } catch (failure) {
      if (failureKind(failure) !== 'signedOut') throw failure
      // The session itself has ended: whoever is writing would try in vain until they sign in again.
      await error.perform(failure)
    }
  }

  private async connect() {
    const account = signedInUserId()
    if (!account) return
    if (!this.isOwn) this.close()
    const token = await imToken()
    if (signedInUserId() !== account) return
    imLogger.secret = token
    this.account = account
    const instance = await messaging.getInstance({
      ...this.handlersFor(account),
      logFunc: imLogger,
      appKey: CONFIG.NIM_APPKEY,
      account,
      token,
      ...CONST.NIM.CONFIG,
    })
    if (signedInUserId() === account) this.instance = instance
    else instance.destroy({})
  }

  /** The handlers, as long as this person is signed in. They answer false for what was not taken in. */
  private handlersFor(account: string): Handlers {
    const guarded =
      <Args extends unknown[]>(handle: (...args: Args) => unknown) =>
      async (...args: Args) => {
        // What still comes for a person who has left waits at the service for their return.
        if (signedInUserId() !== account) {
          if (this.account === account) this.close()
          return false
        }
        try {
          return await handle(...args)
        } catch (failure) {
          log.error(failure)
          return false
        }
      }
    const { handlers } = this
    return {
      onconnect: guarded(handlers.onconnect),
      onwillreconnect: guarded(handlers.onwillreconnect),
      ondisconnect: guarded(handlers.ondisconnect),
      onerror: guarded(handlers.onerror),
      onmsg: guarded(handlers.onmsg),
      onofflinemsgs: guarded(handlers.onofflinemsgs),
      onupdatesessions: guarded(handlers.onupdatesessions),
      onsyncdone: guarded(handlers.onsyncdone),
      onloginportschange: guarded(handlers.onloginportschange),
    }
  }
}
