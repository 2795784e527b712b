import { careOf, caresOf } from '../records/lookups.ts'
import type { Doc, Store } from '../records/store.ts'

type Care = Partial<Pick<Doc<'care'>, 'createBy' | 'user' | 'type'>>

export const follows = (care: Care | undefined, person: string) =>
  care !== undefined && (care.createBy === person || (care.type === 'bothCare' && care.user === person))

export const followedBy = (store: Store, me: string) =>
  new Set(
    caresOf(store, me)
      .filter(care => follows(care, me))
      .map(({ createBy, user }) => (createBy === me ? user : createBy)),
  )

/** Starts or ends following somebody; the opposite direction does not change. */
export const setFollow = (store: Store, me: string, peer: string, wanted: boolean) => {
  const care = careOf(store, me, peer)
  const isFollowed = follows(care, peer)
  if (!wanted && !isFollowed) {
    if (care) store.remove('care', care)
    return undefined
  }
  if (!care) return store.add('care', { createBy: me, user: peer, type: 'care' })
  if (follows(care, me) === wanted) return care
  return store.update('care', care, wanted ? { type: 'bothCare' } : { createBy: peer, user: me, type: 'care' })
}
