import { settings } from '#/settings'
import { localIm } from './imLocal'
import { nim } from './imNim'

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

/** Event handlers resolve when they have stored their data; false requests another delivery. */
export interface ImOptions {
  appKey: string
  account: string
  /** Token of the account. */
  token: string
  logFunc: ImLog
  onconnect(): unknown
  onwillreconnect(): unknown
  ondisconnect(): unknown
  onerror(error: unknown): unknown
  onmsg(message: ImMessage): unknown
  onofflinemsgs(batch: OfflineBatch): unknown
  onupdatesessions(sessions: ImSession[]): unknown
  onsyncdone(): unknown
  onloginportschange(ports: unknown): unknown
}

export interface ImInstance {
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
  /** Returns the account's only client and updates its options. */
  getInstance(options: ImOptions): Promise<ImInstance>
}

/** Messaging service: NIM if the deployment has a key, otherwise the local service. */
export const messaging: ImService = settings.nimAppKey ? nim : localIm
