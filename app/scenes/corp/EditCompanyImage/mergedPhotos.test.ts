import { mergedPhotos } from './mergedPhotos'

test.each([
  ['no other change', 'abc', 'cad', 'abc', 'cad'],
  ['a photo added by a colleague', 'ab', 'abc', 'abx', 'abcx'],
  ['a photo removed by a colleague', 'abc', 'cabd', 'bc', 'cbd'],
  ['a photo removed by both', 'ab', 'b', 'b', 'b'],
  ['more photos than are allowed', 'ab', 'abcd', 'abx', 'abcx'],
])('mergedPhotos() merges own changes with %s', (_, opened, edited, latest, saved) => {
  expect(mergedPhotos([...opened], [...edited], [...latest], 4).photos.join('')).toBe(saved)
})
