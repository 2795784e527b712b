import { now } from '../records/clock.ts'
import type { Kinds } from '../records/kinds.ts'
import type { Store } from '../records/store.ts'

/** Who has looked at what: counted, and kept apart from what is only noted. */

type About = Kinds['look']['about']

/** One record holds all looks of a person on one day, those of guests together. */
export const countLook = (store: Store, about: About, what: string, type: string, user = '') => {
  const _id = [about, what, type, user, now().slice(0, 10)].join(':')
  const times = (store.byId('look', _id)?.times ?? 0) + 1
  store.add('look', { _id, about, what, type, user, times })
}

export const timesLookedAt = (store: Store, about: About, what: string, type: string) =>
  store
    .of('look', 'what', what)
    .filter(look => look.about === about && look.type === type)
    .reduce((sum, { times = 0 }) => sum + times, 0)

/** How many people look at each: somebody who comes back often is one a day, and who has no account is none. */
export const interest = (store: Store, about: About) => (what: string) => {
  const looks = store.of('look', 'what', what).filter(look => look.about === about && look.user)
  return new Set(looks.map(({ user, createAt }) => user + createAt.slice(0, 10))).size
}
