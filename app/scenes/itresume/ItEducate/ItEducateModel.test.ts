import { schoolWheels } from '#/components/EducationForm/EducationForm'
import { turn } from '#/components/Picker/wheelRules'
import { kind } from './ItEducateModel'

test.each([
  ['2010', '2014', ['2013'], '2014'],
  ['2010', '2014', ['2014'], '2015'],
  ['2010', '2014', ['2000'], '2008'],
  ['2010', '2014', ['1990以前'], '1990以前'],
  ['2010', '2014', ['1990以前', '2005'], '2013'],
])('schoolWheels(): a school from %s to %s whose start is turned to %j ends in %s', (start, end, starts, expected) => {
  const rules = schoolWheels(kind.follow)
  const period = starts.reduce((now, year) => turn(rules, now, 'start', year), { start, end })
  expect(period.end).toBe(expected)
})

test.each([
  ['2013', '2013'],
  ['2005', '2016'],
])('schoolWheels() offer the stored end of a school from %s to %s', (start, end) => {
  const period = { start, end }
  const ends =
    schoolWheels(kind.follow, period)
      .columns(period)[1]
      ?.items.map(({ key }) => key) ?? []
  expect(ends).toContain(end)
  expect(ends).toEqual(ends.toSorted().reverse())
})
