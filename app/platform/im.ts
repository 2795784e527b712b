import { settings } from '#/settings'
import { localIm } from './imLocal'
import { nim } from './imNim'

/** A message as the messaging service hands it over. */
export interface ImMessage {
  idClient: string
  /** Accounts are user ids. */
  from: string
  to: string
  text?: string
  /** The JSON text of what the message carries beside its text. */
  custom?: string
  time: number
}

/** What came from one conversation while the account was away. */
export interface OfflineBatch {
  to: string
  msgs: ImMessage[]
}

export interface ImSession {
  /** `flow` is "in" for a received message. */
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

/** What a handler answers settles when it has taken in what it was handed; false asks for it to be handed over again. */
export interface ImOptions {
  appKey: string
  account: string
  /** The secret with which the account signs in. */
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
  /** The newest messages, as many as `limit` says; without one, as many as the service gives. */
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
  /** The account's one instance, from now on with these options. */
  getInstance(options: ImOptions): Promise<ImInstance>
}

/** The messaging service: NIM where the deployment has a key for it, else the local service's own. */
export const messaging: ImService = settings.nimAppKey ? nim : localIm
