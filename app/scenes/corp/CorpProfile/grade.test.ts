import { membership } from './grade'

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 15, 23, 59) }))

const until =
  (gradeEnd: string, more = {}) =>
  () =>
    membership({ grade: '0004', gradeStart: '2026-01-01', gradeEnd, ...more })

test.each([
  [
    'the last day today is valid',
    until('2026-06-15'),
    { isExpired: false, period: '2026.01.01-2026.06.15', title: '钻石VIP' },
  ],
  ['the last day yesterday has expired', until('2026-06-14'), { isExpired: true, period: '已过期' }],
  ['no last day has expired', until(''), { isExpired: true, period: '已过期' }],
  ['an impossible last day has expired', until('2026-13-45'), { isExpired: true }],
  [
    'no first day is valid, but shows no period',
    until('2026-07-01', { gradeStart: '' }),
    { isExpired: false, period: '' },
  ],
])('membership() with %s', (_, found, expected) => expect(found()).toMatchObject(expected))

test.each([{ grade: '0000' }, { grade: '' }, { grade: '0099' }, {}])('membership(%j) is undefined', company =>
  expect(membership(company)).toBeUndefined(),
)
