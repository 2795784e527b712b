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
  ['untouched it is from now on, for long', open, [], open],
  ['a start brings an end', open, [{ fromYear: `${year}` }], between(`${year}01`, `${year}01`)],
  ['an end brings its month', open, [{ toYear: next }], between('', `${next}01`)],
  [
    'an end is never before its start',
    between(`${year}02`, `${year}05`),
    [{ fromMonth: '08' }],
    between(`${year}08`, `${year}08`),
  ],
  [
    'an end that comes nearer, too',
    between(`${year}06`, `${next}03`),
    [{ toYear: `${year}` }],
    between(`${year}06`, `${year}06`),
  ],
  ['what lasts for long cannot last longer', between('', `${next}03`, true), [{ toYear: '0' }], open],
  ['and is not made to', open, [{ prolong: true }], open],
  [
    'a year that is past stays until another one is chosen',
    between('202004', '202109', true),
    [{ toMonth: '10' }],
    between('202004', '202110', true),
  ],
])('%s', (_, period, turns, expected) => {
  const rules = periodWheels(endsOf(period))
  let ends = keepValidChoices(rules, endsOf(period))
  for (const [id, key] of turns.flatMap(Object.entries)) ends = turn(rules, ends, id as keyof Ends, key as never)
  expect(periodOf(ends)).toEqual(expected)
})
