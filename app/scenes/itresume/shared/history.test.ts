import type { ItProject } from '#contract'
import { asSent, changedProjects, companies, withChange } from './history'

const period = (start: string, end: string, caseName = start) => ({ start, end, caseName }) as ItProject

test('what goes on comes first, then what ended last, then what began last', () => {
  const [a, b, c, d] = [
    period('201904', '202003'),
    period('202004', '現在'),
    period('202104', '現在'),
    period('201804', '202003'),
  ]
  expect(companies.sort([d, a, b, c])).toEqual([c, b, a, d])
})

test('what was done to the projects is done to those that are there by now', () => {
  const [a, b, c] = [period('201904', '202003', 'A'), period('202004', '現在', 'B'), period('201801', '201802', 'C')]
  const changes = [{ before: a, after: { ...a, caseName: 'A2' } }, { after: c }, { before: b }]
  const elsewhere = period('201701', '201702', 'D')
  const names = changes.reduce(changedProjects, [b, a, elsewhere]).map(({ caseName }) => caseName)
  expect(names).toEqual(['A2', 'C', 'D'])
})

test('changes to projects whose answer was lost come to the same when they are done again', () => {
  const named = (name: string) => period('201904', '202003', name)
  const [a, b, c, d, e] = [named('A'), named('B'), named('C'), named('D'), named('E')]
  const done = [
    { after: a },
    { before: a, after: b },
    { after: c },
    { before: c },
    { before: d, after: e },
    { before: e },
  ]
  const changes = done.reduce<Parameters<typeof withChange>[0]>(withChange, [])
  const once = changes.reduce(changedProjects, [d])
  expect([once, changes.reduce(changedProjects, once)]).toEqual([[b], [b]])
})

test.each([
  ['changed once more', period('201904', '202003', 'C'), ['C']],
  ['removed', undefined, []],
])('a new project whose answer was lost and that is then %s leaves no other one behind', (_, after, left) => {
  const a = period('201801', '201802', 'A')
  const changes = withChange(asSent(withChange([], { after: a })), { before: a, after })
  expect(changes.reduce(changedProjects, [a]).map(({ caseName }) => caseName)).toEqual(left)
})
