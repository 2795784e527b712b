import { toggleOption } from './FilterChoice'

const press = (chosen: string[], keys: string[], isSingle = false) =>
  keys.reduce<readonly string[]>((now, key) => toggleOption(now, key, { any: 'any', isSingle }), chosen)

test('toggleOption() with "stays" keeps an option that is pressed again', () => {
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
])('toggleOption(): $chosen after presses on $keys is $left', ({ chosen, keys, isSingle, left }) => {
  expect(press(chosen, keys, isSingle)).toEqual(left)
})
