import type { Store } from '../records/store.ts'
import { isPair } from './network.ts'

/**
 * Whether a card of this record stands in the chat of two people. Their session may name it all the same: whoever turned
 * back too early has sent nothing.
 */
export const isShownInChat = (store: Store, [me, other]: readonly [string, string], id: string) =>
  store.first('chat', ({ from, to, text }) => text === id && isPair(from, to, me, other)) !== undefined
