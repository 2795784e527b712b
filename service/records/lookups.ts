import type { Doc, Store } from './store.ts'

/** Finds records by the people to whom they belong. All use the store's indexes: none goes through everything. */

type Id = string | undefined

/** Whether the two people of a record are these two, in one order or the other. */
export const isPair = (one: Id, other: Id, me: Id, peer: Id) =>
  (one === me && other === peer) || (one === peer && other === me)

/** One person's side of a conversation; the other one has a side of their own. */
export const talkOf = (store: Store, from: Id, to: Id) => store.of('message', 'from', from).find(talk => talk.to === to)

/** Who works for a company. */
export const membersOf = (store: Store, company: Id) =>
  company ? store.of('user', 'card.company', company).filter(({ valid }) => valid !== 0) : []

export const resumeOf = (store: Store, person: Id) => store.of('resume', 'user', person)[0]

/** All requests to be friends that somebody has made or got, granted ones too. */
export const requestsOf = (store: Store, person: Id) => [
  ...store.of('friend', 'applyUser', person),
  ...store.of('friend', 'user', person),
]
export const requestOf = (store: Store, me: Id, peer: Id) =>
  requestsOf(store, me).find(({ applyUser, user }) => isPair(applyUser, user, me, peer))

/** Whom somebody follows, and by whom they are followed. */
export const caresOf = (store: Store, person: Id) => [
  ...store.of('care', 'createBy', person),
  ...store.of('care', 'user', person),
]
export const careOf = (store: Store, me: Id, peer: Id) =>
  caresOf(store, me).find(({ createBy, user }) => isPair(createBy, user, me, peer))

/** What somebody has marked as a favourite. */
export const markOf = (store: Store, me: Id, type: Doc<'mark'>['type'], id: string) =>
  store
    .of('mark', 'user', me)
    .find(mark => mark.type === type && (type === 'itEmployee' ? mark.itTalent : mark[type ?? 'position']) === id)

/** Whether one of two people has sent the other a card of a record. */
export const isShownInChat = (store: Store, [one, other]: readonly [string, string], id: string) => {
  const isSent = (from: string, to: string) =>
    store.of('chat', 'to', to).some(message => message.from === from && message.text === id)
  return isSent(one, other) || isSent(other, one)
}
