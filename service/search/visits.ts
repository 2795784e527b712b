import { now } from '../records/clock.ts'
import type { Kinds } from '../records/kinds.ts'
import type { Store } from '../records/store.ts'

/** Counted views, stored apart from the usage logs. */

type About = Kinds['look']['about']

/** Stores all views of a person on one day in one record; guests share one. */
export const countView = (store: Store, about: About, what: string, type: string, user = '') => {
  const _id = [about, what, type, user, now().slice(0, 10)].join(':')
  const times = (store.byId('look', _id)?.times ?? 0) + 1
  store.add('look', { _id, about, what, type, user, times })
}

export const viewsOf = (store: Store, about: About, what: string, type: string) =>
  store
    .of('look', 'what', what)
    .filter(look => look.about === about && look.type === type)
    .reduce((sum, { times = 0 }) => sum + times, 0)

/** Number of people who have viewed an item: repeated views count once a day, guests never. */
export const countViewers = (store: Store, about: About) => (what: string) => {
  const looks = store.of('look', 'what', what).filter(look => look.about === about && look.user)
  return new Set(looks.map(({ user, createAt }) => user + createAt.slice(0, 10))).size
}
