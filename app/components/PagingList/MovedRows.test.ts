import { MovedRows } from './MovedRows'

test.each([
  ['that have not moved is accepted', 'abc', 'abcd', 0, 0, [true, true, true, true]],
  ['that a new row has pushed down is dropped', 'abc', 'nabc', 0, 0, [false, false, false, true]],
  ['below a chat that went to the top is accepted', 'abc', 'bac', 0, 0, [false, false, true]],
  ['of a scrolled list, which keeps its place, is accepted', 'abcd', 'nabcd', 1, 0, [true, true, true, true, true]],
  ['of a scrolled list that have moved up is dropped', 'abcd', 'cabd', 1, 0, [true, true, true, false]],
  [
    'of a scrolled list below a chat that went to the top is accepted',
    'abcd',
    'cabd',
    2,
    0,
    [false, false, false, true],
  ],
  ['below a row that the user has removed is accepted', 'abc', 'bc', 0, 1, [true, true]],
])('MovedRows: right after a reload, a press on rows %s', (_, before, after, first, removals, meant) => {
  const time = jest.spyOn(performance, 'now').mockReturnValue(1000)
  const rows = new MovedRows()
  rows.lay([...before], row => row, 0)
  time.mockReturnValue(5000)
  rows.lay([...after], row => row, removals, first)
  const places = [...after].map((_, place) => place)
  expect(places.map(place => rows.isMeant(place))).toEqual(meant)
  time.mockReturnValue(5400)
  expect(places.every(place => rows.isMeant(place))).toBe(true)
})

test('MovedRows.listKey() changes only if the first visible row has moved past those above it', () => {
  const rows = new MovedRows()
  const lay = (keys: string, first: number) => {
    rows.lay([...keys], row => row, 0, first)
    return rows.listKey('c')
  }
  const key = lay('abcd', 0)
  expect(lay('nabcd', 2)).toBe(key)
  expect(lay('dnabc', 3)).toBe(key)
  const other = lay('cdnab', 4)
  expect(other).not.toBe(key)
  expect(lay('dcnab', 3)).toBe(other)
})
