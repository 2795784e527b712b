import { inJapan } from './japan.ts'
import type { Store } from './store.ts'

/** Counts one deed of today, if it is one; answers how many are left. */
export const left = (store: Store, whose: string, deed: string, most: number, isDone: boolean) => {
  const _id = `${whose}:${deed}:${inJapan().day}`
  const used = (store.byId('quota', _id)?.used ?? 0) + (isDone ? 1 : 0)
  if (isDone) store.add('quota', { _id, used })
  return Math.max(0, most - used)
}

export const refreshesPerDay = 3
/** How often a published record can still be lifted in the lists today. */
export const refreshesLeft = (store: Store, record: string, isDone = false) =>
  left(store, record, 'refresh', refreshesPerDay, isDone)
