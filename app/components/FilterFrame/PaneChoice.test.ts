import { PaneChoice } from './PaneChoice'

const options = ['0', '1', '2', '3'].map(key => ({ key, value: `level ${key}` }))
const choice = () =>
  new PaneChoice(
    {
      level: { title: 'Level', options, all: { key: '0', text: 'any level' } },
      sex: { title: 'Sex', options: options.slice(0, 2), isSingle: true },
    },
    { level: ['2', '9'] },
  )

test('PaneChoice: the "all" option is selected with all others, and deselected with any of them', () => {
  const filter = choice()
  expect(filter.of('level')).toEqual(['2'])
  for (const key of ['1', '3']) filter.press('level', key)
  expect(filter.of('level')).toEqual(['2', '1', '3', '0'])
  expect(filter.marks.map(({ text }) => text)).toEqual(['any level'])
  filter.press('level', '1')
  expect(filter.of('level')).toEqual(['2', '3'])
  filter.marks[0]?.remove()
  expect(filter.of('level')).toEqual(['3'])
  filter.press('level', '0')
  expect(filter.count).toBe(4)
  filter.marks[0]?.remove()
  expect(filter.count).toBe(0)
})

test('PaneChoice: a single choice is replaced by another, and removed by a second press', () => {
  const filter = choice()
  filter.press('sex', '0')
  filter.press('sex', '1')
  expect(filter.of('sex')).toEqual(['1'])
  filter.press('sex', '1')
  expect(filter.of('sex')).toEqual([])
})
