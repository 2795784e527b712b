test('a phone sorts copies, too', () => {
  Reflect.deleteProperty(Array.prototype, 'toSorted')
  require('./engine')
  const given = [3, 1, 2]
  expect([given.toSorted((one, other) => other - one), given.toSorted(), given]).toEqual([
    [3, 2, 1],
    [1, 2, 3],
    [3, 1, 2],
  ])
  for (const key in given) expect(key).toMatch(/^\d$/)
})
