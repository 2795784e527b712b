import { preloadable } from './preloadable'

test('a reply that was asked for ahead is taken once, only for the same request, and not after a failure', async () => {
  const ask = jest.fn(async (id: string) => {
    if (id === 'gone') throw new Error('no line')
    return id
  })
  const early = preloadable(ask)
  const taken = async (ahead: string, id: string) => {
    early.ahead(ahead)
    await Promise.resolve()
    return [await early.taken(id), early.taken(id)]
  }
  expect(await taken('a', 'a')).toEqual(['a', undefined])
  expect(await taken('a', 'b')).toEqual([undefined, undefined])
  expect(await taken('gone', 'gone')).toEqual([undefined, undefined])
})
