/*
 * The messaging of the local service: JSON texts over a WebSocket at /im. A client says hello with the token that
 * 'GET /api/account/imToken' answers; all that it sends and gets is that account's.
 */

export interface WireMessage {
  /** Made by the sender: the same message sent twice counts once. */
  idClient: string
  from: string
  to: string
  text: string
  /** The JSON text of what the message carries beside its text. */
  custom: string
  /** Milliseconds; no two messages share one, so that it also tells their order. */
  time: number
}

export type ImRequest =
  /** A token that is another account's than the client takes it for opens none. Who asks `inParts` gets no long answer. */
  | { kind: 'hello'; account: string; token: string; device: string; inParts?: true }
  | ({ kind: 'send' } & Pick<WireMessage, 'idClient' | 'to' | 'text' | 'custom'> & {
        /** It expires so many milliseconds after the hello on this line: by then its sender is told that it has failed. */
        within?: number
      })
  /** This device has everything up to that time: of the conversation with `of`, as long as parts are missing, or of all. */
  | { kind: 'got'; time: number; of?: string }
  /** The next part of what was missed. */
  | { kind: 'next' }
  /** The newest messages of a conversation: all, or as many as `limit` says. */
  | { kind: 'history'; ask: string; to: string; limit?: number }
  /** Nothing but a sign of life, which the service returns. */
  | { kind: 'beat' }

export type ImReply =
  /** Signed in; `missed` holds what the device has not got yet, the oldest first. */
  | { kind: 'welcome'; missed: WireMessage[]; hasMore?: true }
  /** Of the conversations that were missed, the latest comes first, and each of them with its oldest message. */
  | { kind: 'missed'; missed: WireMessage[]; hasMore?: true }
  | { kind: 'refused'; reason: string }
  | { kind: 'message'; message: WireMessage }
  | { kind: 'sent'; message: WireMessage }
  /** With `words`, the person may not write this, and is told so. */
  | { kind: 'failed'; idClient: string; reason: string; words?: string }
  /** Of a long conversation the oldest part comes first. */
  | { kind: 'history'; ask: string; messages: WireMessage[]; hasMore?: true }
  /** On how many other devices the account is signed in. */
  | { kind: 'ports'; others: number }
  | { kind: 'beat' }
