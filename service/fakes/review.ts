import type { RecordMeta } from '../../contract/index.ts'
import type { Doc, Store } from '../records/store.ts'
import { runEvery } from '../records/timer.ts'
import { refreshesLeft, refreshesPerDay } from '../rights/quota.ts'

const takes = 20_000
const DAY = 24 * 3600_000
const openFor = 60 * DAY
/** Until when something that is published now can be found. */
export const openUntil = () => new Date(Date.now() + openFor).toISOString()

/** Every day begins with all refreshes. */
export const refill = (store: Store) => {
  for (const kind of ['position', 'itTalent'] as const) {
    for (const record of store.all(kind, ({ polishNumber = 0 }) => polishNumber < refreshesPerDay)) {
      const polishNumber = refreshesLeft(store, record._id)
      if (polishNumber !== record.polishNumber) store.update(kind, record, { polishNumber, updateAt: record.updateAt })
    }
  }
}

/** What lies for longer than a day, somebody has doubts about. */
const hasNewPapers = ({ status, certification = [], updateAt }: Doc<'company'>) => {
  const age = Date.now() - Date.parse(updateAt)
  return status === '0' && certification.length > 0 && age > takes && age < DAY
}

/** Stands in for the people who review what is handed in: after a moment it is published, or certified. */
export const startReview = (store: Store) => {
  /** A sample that is under review stays there, to be looked at. */
  const isSample = (kind: 'position' | 'itTalent', { _id, updateAt }: RecordMeta) =>
    (store.examples(kind) as readonly RecordMeta[]).some(found => found._id === _id && found.updateAt >= updateAt)
  const publish = () => {
    for (const kind of ['position', 'itTalent'] as const) {
      for (const record of store.all(
        kind,
        found => found.status === '4' && Date.now() - Date.parse(found.updateAt) > takes && !isSample(kind, found),
      )) {
        store.update(kind, record, { status: '0', invalidTime: openUntil() })
      }
    }
    for (const company of store.all('company', hasNewPapers)) store.update('company', company, { status: '1' })
    refill(store)
  }
  return runEvery(takes / 4, publish)
}
