import type { Person } from './rights.ts'
import type { Store } from './store.ts'

/** Who wants to be seen no more by a person, or by the whole company. */
export const blockersOf = (store: Store, me: Person) => {
  const company = me.card?.company
  const blocks = store.all('unlike', ({ type, id }) => id === me._id || (type === 'company' && id === company))
  return new Set(blocks.map(({ user }) => user))
}
