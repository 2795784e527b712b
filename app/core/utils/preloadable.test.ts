import { CustomError } from '#/core/error/CustomError'
import { preloadable } from './preloadable'

test('a reply that was asked for ahead is taken once, only for the same request, and not after a lost connection', async () => {
  const ask = jest.fn(async (id: string) => {
    if (id === 'lost') throw new Error('no line')
    if (id === 'closed') throw new CustomError(400, '该职位已关闭')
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
  expect(await taken('lost', 'lost')).toEqual([undefined, undefined])
  await expect(taken('closed', 'closed')).rejects.toThrow('该职位已关闭')
})

test('impatient presses share a request', async () => {
  const ask = jest.fn(async (id: string) => id)
  const early = preloadable(ask)
  for (const id of ['a', 'a', 'b', 'b']) early.ahead(id)
  expect(ask.mock.calls).toEqual([['a'], ['b']])
  expect(await early.taken('b')).toBe('b')
  early.ahead('b')
  expect(ask).toHaveBeenCalledTimes(3)
})
