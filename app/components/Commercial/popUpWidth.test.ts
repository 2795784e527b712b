import { popUpWidth } from './popUpWidth'

test.each([
  [300, 300],
  [0, 0],
  ['300', 300],
  ['90%', 360],
  ['abc', 320],
  ['0', 320],
  [undefined, 320],
])('popUpWidth(): a width of %j is %d in a window of 400', (width, points) => {
  expect(popUpWidth(width, 400)).toBe(points)
})
