import { mergedPhotos } from './mergedPhotos'

test.each([
  ['nobody else', 'abc', 'cad', 'abc', 'cad'],
  ['a colleague who adds one', 'ab', 'abc', 'abx', 'abcx'],
  ['a colleague who takes one away', 'abc', 'cabd', 'bc', 'cbd'],
  ['one that both have taken away', 'ab', 'b', 'b', 'b'],
  ['more than there is room for', 'ab', 'abcd', 'abx', 'abcx'],
])('photos changed beside %s', (_, opened, edited, latest, saved) => {
  expect(mergedPhotos([...opened], [...edited], [...latest], 4).photos.join('')).toBe(saved)
})
