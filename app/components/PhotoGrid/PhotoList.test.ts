import { CustomError } from '#/core/error/CustomError'
import { error, net, toast } from '#/core/ServiceHub'
import { files } from '#/platform/files'
import { flushPromises } from '#/testing/flushPromises'
import { moved } from './moved'
import { PhotoList } from './PhotoList'

const confirm = jest.spyOn(toast, 'confirm').mockImplementation()
const upload = jest.spyOn(net, 'upload')
const photo = (path: string) => async () => ({ path, mime: 'image/jpeg' })

beforeEach(() => {
  jest.clearAllMocks()
  jest.spyOn(error, 'perform').mockResolvedValue(undefined)
})

test('PhotoList shows new photos at once, uploads them one by one, and can retry a failed one', async () => {
  const answers: ((failure?: Error) => void)[] = []
  upload.mockImplementation(
    path =>
      new Promise((answer, fail) =>
        answers.push(failure => (failure ? fail(failure) : answer({ name: `id-${path}` }))),
      ),
  )
  const list = new PhotoList(4, ['a'])
  await list.add(async () => ['b', 'c', 'd'].map(photo))
  expect([list.photos.length, list.room, list.ids]).toEqual([4, 0, ['a']])
  for (const failure of [undefined, new CustomError(503), undefined]) {
    await flushPromises()
    expect(answers).toHaveLength(1)
    answers.pop()?.(failure)
  }
  await flushPromises()
  expect([list.ids, list.sent.map(({ mayTryAgain }) => mayTryAgain)]).toEqual([['a', 'id-b', 'id-d'], [true]])
  // Replacing the uploaded photos keeps the pending ones.
  list.set(['a', 'id-b', 'id-d'])
  void list.sent[0]?.send()
  await flushPromises()
  answers.pop()?.()
  await flushPromises()
  expect(new Set(list.ids)).toEqual(new Set(['a', 'id-b', 'id-c', 'id-d']))
  // Uploaded as public, since other people see the record.
  expect(upload.mock.calls.map(([, , auth]) => auth)).toEqual(Array(4).fill('public'))
})

test('PhotoList refuses photos above the limit as a whole, and does not upload removed ones', async () => {
  upload.mockResolvedValue({ name: 'id' })
  const list = new PhotoList(2, ['a'])
  await list.add(async () => ['b', 'c'].map(photo))
  expect([list.ids, confirm.mock.calls.length]).toEqual([['a'], 1])
  await list.add(async () => [() => flushPromises().then(photo('b'))])
  for (const sent of list.sent) list.remove(sent)
  await flushPromises(5)
  expect([list.ids, upload.mock.calls]).toEqual([['a'], []])
})

test('PhotoList resumes interrupted uploads after a restart, and reports photos that are gone', async () => {
  upload.mockReturnValue(new Promise(() => {}))
  const ended = new PhotoList(4, ['a'])
  // Unreadable photo; the user has been told.
  const refused = () => Promise.reject(new CustomError('E_PICTURE', '无法读取'))
  await ended.add(async () => [photo('b'), refused, () => new Promise(() => {})])
  await flushPromises()
  const { toKeep } = ended
  jest.spyOn(files, 'exists').mockImplementation(async path => path === 'b')
  upload.mockClear().mockResolvedValue({ name: 'id-b' })
  const list = new PhotoList(4)
  list.toKeep = toKeep
  await flushPromises(5)
  list.toKeep = toKeep
  await flushPromises(5)
  expect([list.ids, upload.mock.calls.length]).toEqual([['a', 'id-b'], 1])
  expect(list.sent.map(({ reason, mayTryAgain }) => [reason, mayTryAgain])).toEqual([
    ['照片没有传完，请重新选择', false],
  ])
})

test('moved() puts a photo in another place and closes the gap', () => {
  expect([moved(['a', 'b', 'c', 'd'], 0, 2), moved(['a', 'b', 'c', 'd'], 3, 0)]).toEqual([
    ['b', 'c', 'a', 'd'],
    ['d', 'a', 'b', 'c'],
  ])
})
