import { refreshesLeft, refreshesPerDay } from './quota.ts'
import type { Store } from './store.ts'

const takes = 20_000
const openFor = 60 * 24 * 3600_000

/** Every day begins with all refreshes. */
export const refill = (store: Store) => {
  for (const kind of ['position', 'itTalent'] as const)
    for (const record of store.all(kind, ({ polishNumber = 0 }) => polishNumber < refreshesPerDay)) {
      const polishNumber = refreshesLeft(store, record._id)
      if (polishNumber !== record.polishNumber) store.update(kind, record, { polishNumber, updateAt: record.updateAt })
    }
}

/** Stands in for the people who review what is handed in: after a moment it is published. */
export const startReview = (store: Store) => {
  const publish = () => {
    for (const kind of ['position', 'itTalent'] as const)
      for (const record of store.all(
        kind,
        found => found.status === '4' && Date.now() - Date.parse(found.updateAt) > takes,
      ))
        store.update(kind, record, { status: '0', invalidTime: new Date(Date.now() + openFor).toISOString() })
    refill(store)
  }
  const clock = setInterval(publish, takes / 4).unref()
  return () => clearInterval(clock)
}
