/** A message from the messaging service. */
export interface ImMessage {
  idClient: string
  /** Accounts are user ids. */
  from: string
  to: string
  text?: string
  /** JSON text of the payload beside the message's text. */
  custom?: string
  time: number
}

/** Messages of one conversation that arrived while the account was offline. */
export interface OfflineBatch {
  to: string
  msgs: ImMessage[]
}

export interface ImSession {
  /** `flow` is "in" for received messages. */
  lastMsg?: { flow: string; from: string }
}

export type ImDone<Result> = (error: unknown, result?: Result) => unknown

export interface ImLog {
  debug(...values: unknown[]): void
  log(...values: unknown[]): void
  info(...values: unknown[]): void
  warn(...values: unknown[]): void
  error(...values: unknown[]): void
}

/**
 * Event handlers resolve when they have stored their data; false requests another delivery, if the service has one.
 * A client reconnects by itself: only after `onerror` it needs a new token, by another `getInstance`.
 */
export interface ImOptions {
  appKey: string
  account: string
  /** Token of the account. */
  token: string
  logFunc: ImLog
  onconnect(): unknown
  onwillreconnect(): unknown
  ondisconnect(): unknown
  /** The service has refused the token. */
  onerror(error: unknown): unknown
  onmsg(message: ImMessage): unknown
  onofflinemsgs(batch: OfflineBatch): unknown
  onupdatesessions(sessions: ImSession[]): unknown
  onsyncdone(): unknown
  onloginportschange(ports: unknown): unknown
}

/**
 * Requests may be made at any time, also before the sign-in and without a connection: they go out as soon as possible.
 * Each ends once, with an error after 15 seconds at the latest, or at once if the client is destroyed.
 */
export interface ImInstance {
  /**
   * Ends with an `ImRefusal` if the service has rejected the message. After any other error it may have arrived; sending
   * the same text again then counts as a retry, so that it cannot arrive twice.
   */
  sendText(message: { scene: 'p2p'; to: string; text: string; custom: string; done: ImDone<ImMessage> }): unknown
  /** The newest messages, at most `limit`; by default as many as the service returns. */
  getHistoryMsgs(asked: {
    scene: 'p2p'
    to: string
    asc: true
    limit?: number
    done: ImDone<{ msgs: ImMessage[] }>
  }): unknown
  destroy(options: object): unknown
}

export interface ImService {
  /** Returns the account's only client, updates its options and connects it if necessary. */
  getInstance(options: ImOptions): Promise<ImInstance>
}
