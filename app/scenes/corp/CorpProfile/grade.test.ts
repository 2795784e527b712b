import { membership } from './grade'

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 15, 23, 59) }))
afterEach(() => jest.useRealTimers())

const until =
  (gradeEnd: string, more = {}) =>
  () =>
    membership({ grade: '0004', gradeStart: '2026-01-01', gradeEnd, ...more })

test.each([
  ['its last day', until('2026-06-15'), { isExpired: false, period: '2026.01.01-2026.06.15', title: '钻石VIP' }],
  ['the day after', until('2026-06-14'), { isExpired: true, period: '已过期' }],
  ['no end', until(''), { isExpired: true, period: '已过期' }],
  ['a day that there is not', until('2026-13-45'), { isExpired: true }],
  ['no beginning', until('2026-07-01', { gradeStart: '' }), { isExpired: false, period: '' }],
])('%s', (_, found, expected) => expect(found()).toMatchObject(expected))

test.each([{ grade: '0000' }, { grade: '' }, { grade: '0099' }, {}])('no membership: %j', company =>
  expect(membership(company)).toBeUndefined(),
)
