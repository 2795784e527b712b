import { monthKey, monthKinds, monthWheels } from './monthWheels'

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 4, 20) }))

test.each([
  ['itStart', '1990', '0000', 38, 5],
  ['free', '0000', '2027', 4, 8],
  ['offered', '0000', '2027', 10, 8],
  ['start', '2026', '1996', 31, 5],
  ['end', '現在', '1996', 32, 5],
] as const)('monthWheels(): the years of %s run from %s to %s', (kind, first, last, length, monthsOfThisYear) => {
  const { years, months } = monthWheels(monthKinds[kind])
  expect([years[0]?.key, years.at(-1)?.key, years.length]).toEqual([first, last, length])
  expect([months('2026').length, months('2025').length, months(kind === 'end' ? '現在' : '0000')]).toEqual([
    monthsOfThisYear,
    12,
    [{ key: '', value: '' }],
  ])
})

test.each([
  ['itStart', '2020-09', '2026', '2026-05'],
  ['itStart', '2020-03', '2026', '2026-03'],
  ['itStart', '2020-03', '0000', '0000'],
  ['itStart', '0000', '2020', '2020-01'],
  ['free', '2027-02', '2026', '2026-05'],
  ['free', '2027-09', '2026', '2026-09'],
  ['free', '0001', '2027', '2027-05'],
  ['end', '現在', '2019', '2019-01'],
  ['end', '201911', '現在', '現在'],
] as const)('monthWheels() of %s: %s turned to the year %s becomes %s', (kind, stored, year, expected) => {
  const { first, allowed } = monthWheels(monthKinds[kind], stored)
  expect(monthKey(first, stored.includes('-') ? '-' : '')).toBe(stored)
  expect(monthKey(allowed({ ...first, year }), '-')).toBe(expected)
})

test('monthWheels() keep the year of an old job, and move a date of availability that has passed', () => {
  expect(monthKey(monthWheels(monthKinds.start, '198804').first)).toBe('198804')
  expect(monthKey(monthWheels(monthKinds.free, '2025-04').first, '-')).toBe('2026-05')
})
