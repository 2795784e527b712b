import { keepValidChoices, turn } from '#/components/Picker/wheelRules'
import { birthOf, birthText, birthWheels, priceOf, priceWheels } from './wheels'

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 3, 20) }))

test.each<[string, object, string]>([
  ['', {}, '1990-01-01'],
  ['1988-12-31', { month: '02' }, '1988-02-29'],
  ['1990-08-25', { year: '2026' }, '2026-04-20'],
  ['1990-08-25', { year: '1899' }, '1899'],
  ['1899', {}, '1899-01-01'],
  ['1899', { year: '1950' }, '1950-01-01'],
])('birthWheels(): a birth of "%s" turned by %j is %s', (stored, turns, expected) => {
  const rules = birthWheels()
  let birth = keepValidChoices(rules, birthOf(stored))
  for (const [id, key] of Object.entries(turns)) birth = turn(rules, birth, id as 'year', key)
  expect(birthText(birth)).toBe(expected)
})

test.each([
  [{ from: 0, to: 0 }, {}, { from: -10, to: -10 }],
  [{ from: 0, to: 0 }, { from: 50 }, { from: 50, to: 50 }],
  [{ from: 40, to: 60 }, { from: 70 }, { from: 70, to: 70 }],
  [{ from: 40, to: 60 }, { from: 9999 }, { from: 9999, to: 9999 }],
  [{ from: 9999, to: 9999 }, { from: 40 }, { from: 40, to: 40 }],
])('priceWheels(): a price of %j turned by %j is %j', (stored, turns, expected) => {
  const rules = priceWheels()
  let price = keepValidChoices(rules, priceOf(stored))
  for (const [id, key] of Object.entries(turns)) price = turn(rules, price, id as 'from', key)
  expect(price).toEqual(expected)
})
