import { createHash } from 'node:crypto'
import { membersOf } from '../records/lookups.ts'
import type { Doc, Store } from '../records/store.ts'
import { hadCard, isRecruiter } from './people.ts'
import type { Published } from './publishable.ts'
import type { Person } from './rights.ts'

/** What becomes of a company and of what was offered in its name when people come and go. */

/** Withdrawn by another one than its owner. What was reviewed opens again; what was not has to be handed in again. */
export const withdrawn: { readonly [status: string]: '1' | '2' | undefined } = { '0': '2', '4': '1' }

/** Always the same, so that coming and going makes no second copy. */
const copyId = ({ _id }: Doc<Published>) => createHash('sha256').update(_id).digest('hex').slice(0, 24)

/** In which copy a record of a former company goes on. What is open there is still that company's. */
const copyOf = (store: Store, record: Doc<Published>) =>
  record.status === '0' ? undefined : store.byId('position', copyId(record))

/** Whether a position goes on in a copy: its recruiter has only that one in the lists. */
export const isLeftBehind = (store: Store) => (position: Doc<'position'>) => copyOf(store, position) !== undefined

const isAppliedFor = (store: Store, { _id, boss }: Doc<'position'>) =>
  store.of('delivery', 'recruiter', boss).some(({ positions }) => positions?.includes(_id))

/**
 * An offer as the recruiter's present company may make it: what the review has seen in the name of another one has to be
 * handed in again. What seekers have applied for, or are invited to, stays with the company that they know; its text goes
 * on in a copy.
 */
export const broughtAlong = (
  store: Store,
  kind: Published,
  record: Doc<Published>,
  company: string,
): Doc<Published> => {
  const copy = copyOf(store, record)
  if (copy) return broughtAlong(store, 'position', copy, company)
  if (record.company === company) return record
  const position = kind === 'position' ? store.byId('position', record._id) : undefined
  if (!position || !isAppliedFor(store, position)) {
    const status = record.status === '0' || record.status === '2' ? '1' : record.status
    return store.update(kind, record, { company, status, updateAt: record.updateAt })
  }
  const { status = '', updateAt } = position
  const closed = withdrawn[status]
  if (closed) {
    return broughtAlong(store, kind, store.update('position', position, { status: closed, updateAt }), company)
  }
  const { invalidTime, ...text } = position
  return store.add('position', { ...text, _id: copyId(position), company, status: '1', note: '' })
}

/** Who comes back has the positions that stayed there again: a copy that nobody has changed since is of no more use. */
const takeUpAgain = (store: Store, boss: string, company: string) => {
  for (const position of store.of('position', 'boss', boss)) {
    const copy = copyOf(store, position)
    if (position.company === company && copy?.updateAt === position.updateAt) store.remove('position', copy)
  }
}

/** Whoever joins a company brings along what they have saved; what others can see stays where it is. */
export const bringAlong = (store: Store, boss: string, company: string) => {
  takeUpAgain(store, boss, company)
  for (const kind of ['position', 'itTalent'] as const) {
    for (const record of store.of(kind, 'boss', boss)) {
      if (record.status !== '0' && !copyOf(store, record)) broughtAlong(store, kind, record, company)
    }
  }
}

/** Who has never worked elsewhere has been there from the start. */
const joinedAt = (store: Store, { _id, createAt }: Person) =>
  [createAt, ...store.of('formerCard', 'user', _id).map(former => former.createAt)].sort().at(-1) ?? ''

/**
 * A company outlives its founder: of those who are left, a recruiter whose card has been checked manages it from then on,
 * and of several the one who has been there longest.
 */
export const keepManaged = (store: Store, id: string | undefined) => {
  const company = store.byId('company', id)
  const founder = store.byId('user', company?.createBy)
  // Whoever has just founded it gets the card a moment later.
  const hasLeft = founder?.card?.company !== id && hadCard(store, founder, id)
  if (!company || (founder && founder.valid !== 0 && !hasLeft)) return
  const worth = (person: Person) => 2 * Number(isRecruiter(person)) + Number(person.card?.status === '1')
  const [next] = membersOf(store, id)
    .map(person => ({ person, since: joinedAt(store, person) }))
    .sort((a, b) => worth(b.person) - worth(a.person) || (a.since < b.since ? -1 : 1))
  if (next) store.update('company', company, { createBy: next.person._id, updateAt: company.updateAt })
}
