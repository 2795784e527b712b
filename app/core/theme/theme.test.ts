const themeOf = ({ os = 'ios', width = 375, height = 667, fontScale = 1 }) => {
  let theme: typeof import('./index') | undefined
  jest.isolateModules(() => {
    jest.doMock('#/platform/os', () => ({ os }))
    const { Dimensions, PixelRatio } = require('react-native')
    jest.spyOn(Dimensions, 'get').mockReturnValue({ width, height, scale: 2, fontScale })
    jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(fontScale)
    theme = require('./index')
  })
  if (!theme) throw new Error('no theme')
  return theme
}

test('font sizes and line heights do not grow with the text size of the system', () => {
  expect(themeOf({ fontScale: 1.5 }).Font.font14).toMatchObject({ fontSize: 14 / 1.5, lineHeight: 14 })
  expect(themeOf({}).Font.font14).toMatchObject({ fontSize: 14, lineHeight: 21 })
})

test.each([
  ['ios', 390, 844, 88],
  ['ios', 393, 852, 88],
  ['ios', 375, 667, undefined],
  ['android', 390, 844, undefined],
])('the header on %s at %d × %d is %s high', (os, width, height, expected) => {
  const content: { height?: number } = themeOf({ os, width, height }).Styles.header.content
  expect(content.height).toBe(expected)
})
