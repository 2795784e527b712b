const arrays = ['toSorted', 'toReversed', 'toSpliced', 'with']

test('engine.ts adds toSorted(), toReversed(), toSpliced() and with() if the engine lacks them', () => {
  for (const name of arrays) Reflect.deleteProperty(Array.prototype, name)
  jest.isolateModules(() => require('./engine'))
  const given = [3, 1, 2]
  expect(given.toSorted((one, other) => other - one)).toEqual([3, 2, 1])
  expect(given.toSorted()).toEqual([1, 2, 3])
  expect(given.toReversed()).toEqual([2, 1, 3])
  expect(given.toSpliced(1, 1, 8, 9)).toEqual([3, 8, 9, 2])
  expect([given.with(0, 7), given.with(-1, 7)]).toEqual([
    [7, 1, 2],
    [3, 1, 7],
  ])
  expect(() => given.with(3, 7)).toThrow(RangeError)
  expect(given).toEqual([3, 1, 2])
  for (const key in given) expect(key).toMatch(/^\d$/)
})

test('engine.ts adds Promise.withResolvers() and AbortSignal.timeout() if the engine lacks them', async () => {
  Reflect.deleteProperty(Promise, 'withResolvers')
  Reflect.deleteProperty(AbortSignal, 'timeout')
  jest.isolateModules(() => require('./engine'))
  const kept = Promise.withResolvers<string>()
  kept.resolve('kept')
  expect(await kept.promise).toBe('kept')
  const broken = Promise.withResolvers<string>()
  broken.reject(new Error('broken'))
  await expect(broken.promise).rejects.toThrow('broken')
  const signal = AbortSignal.timeout(1)
  expect(signal.aborted).toBe(false)
  await new Promise(listener => signal.addEventListener('abort', listener))
})
