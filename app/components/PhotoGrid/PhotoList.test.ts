import { error, net, toast } from '#/core/ServiceHub'
import { moved } from './moved'
import { PhotoList } from './PhotoList'

const confirm = jest.spyOn(toast, 'confirm').mockImplementation()
const upload = jest.spyOn(net, 'upload')
const photo = (path: string) => ({ path, mime: 'image/jpeg' })

beforeEach(() => jest.clearAllMocks())

test('photos go up one by one: what is up stays when the next one fails, and too many are none', async () => {
  upload.mockImplementation(async path => {
    if (path === 'bad') throw new Error('no line')
    return { name: `id-${path}` } as Awaited<ReturnType<typeof net.upload>>
  })
  const list = new PhotoList(3, ['a'])
  await list.add(async () => ['b', 'bad', 'c'].map(photo))
  expect([list.ids, confirm.mock.calls.length]).toEqual([['a'], 1])
  await list.add(async () => ['b', 'bad'].map(photo))
  expect(list.ids).toEqual(['a', 'id-b'])
  // Whoever looks at the form's record sees them.
  expect(upload.mock.calls.map(([, , auth]) => auth)).toEqual(['public', 'public'])
})

test.each([
  ['they come in that order', '', true, ['a', 'b', 'c']],
  ['one of the first that fails is missed to the end', 'b', false, ['a', 'c']],
  ['one of the last that fails is missed, too', 'c', false, ['a', 'b']],
])('more can be chosen while the first are on their way; %s', async (_, bad, isWhole, ids) => {
  jest.spyOn(error, 'perform').mockResolvedValue(undefined)
  const answers: (() => void)[] = []
  upload.mockImplementation(
    path =>
      new Promise((answer, fail) =>
        answers.push(() =>
          path === bad ? fail(new Error()) : answer({ name: path } as Awaited<ReturnType<typeof net.upload>>),
        ),
      ),
  )
  const list = new PhotoList(3)
  await list.add(async () => ['a', 'b'].map(photo), true)
  await list.add(async () => [photo('c')], true)
  expect(list.room).toBe(0)
  const arrived = list.arrived()
  while (list.coming) {
    await new Promise(setImmediate)
    answers.shift()?.()
  }
  expect([await arrived, list.ids]).toEqual([isWhole, ids])
})

test('a photo goes to another place and the others close up', () => {
  expect([moved(['a', 'b', 'c', 'd'], 0, 2), moved(['a', 'b', 'c', 'd'], 3, 0)]).toEqual([
    ['b', 'c', 'a', 'd'],
    ['d', 'a', 'b', 'c'],
  ])
})
