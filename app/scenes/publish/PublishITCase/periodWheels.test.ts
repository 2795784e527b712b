import { keepValidChoices, turn } from '#/components/Picker/wheelRules'
import { endsOf, periodOf, periodWheels } from './periodWheels'

type Ends = ReturnType<typeof endsOf>

const open = { from: '', to: '', immediately: true, perennial: true, prolong: false }
const between = (from: string, to: string, prolong = false) => ({
  from,
  to,
  prolong,
  immediately: !from,
  perennial: !to,
})
const year = new Date().getFullYear()
const next = `${year + 1}`

test.each<[string, typeof open, Partial<Ends>[], typeof open]>([
  ['an untouched period is open at both ends', open, [], open],
  ['choosing a start also sets the end', open, [{ fromYear: `${year}` }], between(`${year}01`, `${year}01`)],
  ['choosing an end year also sets its month', open, [{ toYear: next }], between('', `${next}01`)],
  [
    'a later start moves the end',
    between(`${year}02`, `${year}05`),
    [{ fromMonth: '08' }],
    between(`${year}08`, `${year}08`),
  ],
  [
    'an earlier end is never before the start',
    between(`${year}06`, `${next}03`),
    [{ toYear: `${year}` }],
    between(`${year}06`, `${year}06`),
  ],
  ['an end that becomes open is no longer extendable', between('', `${next}03`, true), [{ toYear: '0' }], open],
  ['an open end cannot be made extendable', open, [{ prolong: true }], open],
  [
    'a start in a past year stays until it is changed',
    between('202004', '202109', true),
    [{ toMonth: '10' }],
    between('202004', '202110', true),
  ],
])('periodWheels() for the period of an IT case: %s', (_, period, turns, expected) => {
  const rules = periodWheels(endsOf(period))
  let ends = keepValidChoices(rules, endsOf(period))
  for (const [id, key] of turns.flatMap(Object.entries)) ends = turn(rules, ends, id as keyof Ends, key as never)
  expect(periodOf(ends)).toEqual(expected)
})
