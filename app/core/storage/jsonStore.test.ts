import AsyncStorage from '@react-native-async-storage/async-storage'
import { storage } from '#/platform/storage'
import { flushPromises } from '#/testing/flushPromises'
import { createMutex } from '../utils/createMutex'
import { createJsonStore, type Device, type Texts } from './jsonStore'

const device = () => {
  const kept = new Map<string, string>()
  const calls = { get: 0, set: 0 }
  const later = () => new Promise(done => setTimeout(done, 1))
  const texts: Device = {
    isShared: false,
    atomic: (_, work) => work(texts),
    get: async key => {
      calls.get++
      await later()
      return kept.get(key) ?? null
    },
    set: async (key, text) => {
      calls.set++
      await later()
      kept.set(key, text)
    },
    remove: async key => {
      await later()
      kept.delete(key)
    },
    keys: async () => [...kept.keys()],
  }
  return { kept, calls, texts }
}
/** A store shared by several windows. */
const sharedDevice = () => {
  const { texts, ...rest } = device()
  const inTurn = createMutex()
  return {
    ...rest,
    texts: {
      ...texts,
      isShared: true,
      atomic: <R>(_: string, work: (own: Texts) => Promise<R>) => inTurn(() => work(texts)),
    },
  }
}
const entries = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => ({ id: String(to - index) }))
const ids = (list: readonly { id: string }[]) => list.map(entry => Number(entry.id))

test('JsonStore applies parallel changes of one key in order, and writes them together', async () => {
  const { kept, calls, texts } = device()
  const { stored } = createJsonStore(texts)
  const counts = () => stored<Record<string, number>>('counts', () => ({}))
  const raise = () => counts().update(map => ({ ...map, a: (map.a ?? 0) + 1 }))
  await Promise.all([...Array.from({ length: 50 }, raise), counts().update(map => ({ ...map, b: 1 }))])
  expect(kept.get('counts')).toBe('{"a":50,"b":1}')
  expect(calls.set).toBeLessThanOrEqual(2)

  const [, read] = await Promise.all([counts().remove(), counts().read()])
  expect([read, kept.has('counts')]).toEqual([{}, false])
})

test('JsonStore rejects after a failed write, and writes the next change', async () => {
  const { kept, texts } = device()
  const set = texts.set
  texts.set = () => Promise.reject(new Error('full'))
  const list = createJsonStore(texts).storedList('list')
  await expect(list.add(() => entries(1, 1))).rejects.toThrow('full')
  texts.set = set
  await list.add(() => entries(2, 2))
  expect(kept.get('list')).toBe('[{"id":"2"},{"id":"1"}]')
})

test('storedList() stores its newest entries under its key, and older ones in pages', async () => {
  const { kept, calls, texts } = device()
  const list = createJsonStore(texts).storedList('list')
  for (let at = 0; at < 10; at++) await list.add(() => entries(at * 105 + 1, at * 105 + 105))
  const reads = calls.get
  await list.add(() => entries(1051, 1051))
  expect(calls.get).toBe(reads)

  const newest = JSON.parse(kept.get('list') ?? '')
  expect(newest.length).toBeLessThan(200)
  expect(newest[0]).toEqual({ id: '1051' })

  const anew = createJsonStore(texts).storedList('list')
  expect(ids(await anew.read())).toEqual(ids(entries(1, 1051)))
  const { set } = calls
  await anew.replace(list => list.map(entry => (entry.id === '1050' ? { ...entry, changed: true } : entry)))
  expect([calls.set - set, await createJsonStore(texts).storedList('list').read()]).toEqual([1, await anew.read()])
  await anew.replace(() => entries(5, 7))
  expect([...kept]).toEqual([['list', '[{"id":"7"},{"id":"6"},{"id":"5"}]']])
})

test('storedList() keeps its pages small enough to be read, also with long entries', async () => {
  const { kept, texts } = device()
  const long = entries(1, 40).map(entry => ({ ...entry, text: '长'.repeat(30_000) }))
  for (const entry of long.toReversed()) {
    await createJsonStore(texts)
      .storedList('list')
      .add(() => [entry])
  }
  expect(Math.max(...[...kept.values()].map(text => Buffer.byteLength(text)))).toBeLessThan(2_000_000)
  expect(await createJsonStore(texts).storedList('list').read()).toEqual(long)
})

test('removeStored(): a pending change does not write a removed list again', async () => {
  const { kept, texts } = device()
  const { removeStored, storedList } = createJsonStore(texts)
  kept.set('mine-x', '1')
  const adding = storedList('mine-a').add(() => entries(1, 250))
  await removeStored(key => key.startsWith('mine-'))
  await adding
  await storedList('mine-a').add(() => entries(300, 300))
  expect([...kept]).toEqual([['mine-a', '[{"id":"300"}]']])
})

test('JsonStore keeps parallel changes from two browser windows', async () => {
  const { texts } = sharedDevice()
  const first = createJsonStore(texts)
  const second = createJsonStore(texts)
  const lists = [first, second].map(({ storedList }) => storedList('list'))
  const isNew: boolean[] = []
  const add = (window: number, id: number) =>
    lists[window]?.add(known => {
      const fresh = !known.some(entry => entry.id === String(id))
      isNew.push(fresh)
      return fresh ? entries(id, id) : []
    })
  await add(0, 1)
  await add(1, 2)
  await Promise.all([3, 4, 5].flatMap(id => [add(0, id), add(1, id)]))
  await add(1, 6)
  for (const list of lists) expect(ids(await list.read())).toEqual([6, 5, 4, 3, 2, 1])
  expect(isNew.filter(Boolean).length).toBe(6)

  const raise = ({ stored }: typeof first) => stored('count', () => 0).update(count => count + 1)
  await Promise.all([raise(first), raise(second), raise(first)])
  expect(await second.stored('count', () => 0).read()).toBe(3)
})

test('storedList().add() writes the list and its count together or not at all', async () => {
  const { kept, texts } = device()
  let isClosing = true
  const atomic = async <R>(_: string, work: (own: Texts) => Promise<R>) => {
    const written = new Map<string, string>()
    const set = async (key: string, text: string) => void written.set(key, text)
    const result = await work({ ...texts, set, get: async key => written.get(key) ?? kept.get(key) ?? null })
    if (isClosing) throw new Error('the window was closed')
    for (const [key, text] of written) kept.set(key, text)
    return result
  }
  const { stored, storedList } = createJsonStore({ ...texts, isShared: true, atomic })
  const count = stored('count', () => 0)
  const add = () =>
    storedList('list').add(
      known => (known.length ? [] : entries(1, 1)),
      count.along(before => before + 1),
    )
  await expect(add()).rejects.toThrow('closed')
  expect([...kept]).toEqual([])
  isClosing = false
  await Promise.all([add(), count.update(before => before + 10)])
  expect(Object.fromEntries(kept)).toEqual({ list: '[{"id":"1"}]', count: '11' })
})

test.each([0, 1])(
  'storedList(): a list and its count stay consistent if the phone ends the app after %i writes',
  async left => {
    const { multiSet } = AsyncStorage
    let writes = 0
    AsyncStorage.multiSet = (...sent) => (writes++ < left ? multiSet(...sent) : new Promise(() => {}))
    const countOf = ({ stored }: ReturnType<typeof createJsonStore>) => stored('count', () => 0)
    const ended = createJsonStore(storage)
    void ended.storedList('list').add(
      () => entries(1, 1),
      countOf(ended).along(before => before + 1),
    )
    await flushPromises(20)
    AsyncStorage.multiSet = multiSet
    const started = createJsonStore(storage)
    const list = await started.storedList('list').read()
    expect([list.length, await countOf(started).read()]).toEqual(left ? [1, 1] : [0, 0])
    await AsyncStorage.clear()
  },
)

test('storage.atomic() can remove and write a key in the same transaction', async () => {
  await storage.set('a', 'old')
  await storage.atomic('a', async texts => {
    await texts.remove('a')
    expect(await texts.get('a')).toBeNull()
    await texts.set('a', 'new')
  })
  expect(await storage.get('a')).toBe('new')
})
