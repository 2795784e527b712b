import { turn } from '#/components/Picker/wheelRules'
import { ages, ageWheels } from './ages'

const keyOf = (age: string) => ages.all.find(({ value }) => value === age)?.key ?? ''

test.each([
  ['30', '18', '30', '40'],
  ['40', '18', '30', '50'],
  ['30', '18', '60', '60'],
])('ageWheels(): raising the lower age to %s in %s ~ %s sets the upper one to %s', (start, before, end, upper) => {
  const chosen = { start: keyOf(before), end: keyOf(end) }
  expect(turn(ageWheels(), chosen, 'start', keyOf(start))).toEqual({ start: keyOf(start), end: keyOf(upper) })
})
