import { deepEqual } from 'node:assert/strict'
import { test } from 'node:test'
import type { Kinds } from '../records/kinds.ts'
import { Store } from '../records/store.ts'
import { startReview } from './review.ts'

test('the fake review publishes submitted offers and certifies companies with new papers', context => {
  const now = Date.parse('2026-03-01T03:00:00.000Z')
  context.mock.timers.enable({ apis: ['setInterval', 'Date'], now })
  const store = new Store(':memory:')
  const DAY = 24 * 3600_000
  const takes = 25_000
  const [updateAt, invalidTime] = [now + takes, now + takes + 60 * DAY].map(time => new Date(time).toISOString())
  const offers: [offer: Partial<Kinds['position'] & Kinds['itTalent']>, after?: object][] = [
    [
      { status: '4', polishNumber: 3 },
      { status: '0', invalidTime, updateAt },
    ],
    // It can be refreshed again; publishing is no refresh.
    [{ status: '0', polishNumber: 1 }, { polishNumber: 3 }],
    ...(['1', '2', '3'] as const).map((status): [object] => [{ status, polishNumber: 3 }]),
    // Its recruiter has left.
    [{ status: '4', valid: 0, polishNumber: 3 }],
  ]
  const companies: [company: Partial<Kinds['company']>, age: number, after?: object][] = [
    [{ status: '0', certification: ['paper'] }, 0, { status: '1', updateAt }],
    [{ status: '0', certification: [] }, 0],
    [{ status: '2', certification: ['paper'] }, 0],
    // The fake reviewer leaves it undecided.
    [{ status: '0', certification: ['paper'] }, DAY],
  ]
  const all = [
    ...(['position', 'itTalent'] as const).flatMap(kind =>
      offers.map(([offer, after]) => ({ kind, before: store.add(kind, offer), after })),
    ),
    ...companies.map(([company, age, after]) => {
      const before = store.add('company', { ...company, updateAt: new Date(now - age).toISOString() })
      return { kind: 'company' as const, before, after }
    }),
  ]
  const stop = startReview(store)
  const read = () => all.map(({ kind, before }) => store.byId(kind, before._id))
  context.mock.timers.tick(takes - 5000)
  deepEqual(
    read().map(found => found?.status),
    all.map(({ before }) => before.status),
  )
  context.mock.timers.tick(5000)
  deepEqual(
    read(),
    all.map(({ before, after }) => ({ ...before, ...after })),
  )
  stop()
  store.close()
})
