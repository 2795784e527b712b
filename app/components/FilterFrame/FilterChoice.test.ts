import { toggleOption } from './FilterChoice'

const press = (chosen: string[], keys: string[], isSingle = false) =>
  keys.reduce<readonly string[]>((now, key) => toggleOption(now, key, { any: 'any', isSingle }), chosen)

test('a choice that stays is not taken back by a second press', () => {
  expect(toggleOption(['a'], 'a', { any: 'any', isSingle: true, stays: true })).toEqual(['a'])
})

test.each([
  { chosen: ['any'], keys: ['a', 'b'], left: ['a', 'b'] },
  { chosen: ['a', 'b'], keys: ['a', 'b'], left: ['any'] },
  { chosen: ['a', 'b'], keys: ['any'], left: ['any'] },
  { chosen: ['any'], keys: ['any'], left: ['any'] },
  { chosen: [], keys: ['a'], left: ['a'] },
  { chosen: ['any'], keys: ['a', 'b'], isSingle: true, left: ['b'] },
  { chosen: ['a'], keys: ['a'], isSingle: true, left: ['any'] },
])('$chosen, pressed $keys: $left', ({ chosen, keys, isSingle, left }) => {
  expect(press(chosen, keys, isSingle)).toEqual(left)
})
