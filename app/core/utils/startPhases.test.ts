import { afterContent, afterFirstPaint, firstScreenDrawn, screenAwaits } from './startPhases'

beforeEach(() => jest.useFakeTimers())

test('afterFirstPaint() waits for the first rows, up to a timeout', async () => {
  const done: string[] = []
  let come = () => {}
  afterFirstPaint(() => done.push('before'))
  screenAwaits(new Promise<void>(answer => (come = answer)))
  await jest.advanceTimersByTimeAsync(1000)
  firstScreenDrawn()
  await jest.advanceTimersByTimeAsync(400)
  expect(done).toEqual([])
  come()
  await jest.advanceTimersByTimeAsync(10)
  expect(done).toEqual(['before'])

  screenAwaits(new Promise(() => {}))
  afterFirstPaint(() => done.push('silent'))
  afterFirstPaint(() => done.push('called off'))()
  await jest.advanceTimersByTimeAsync(1600)
  expect(done).toEqual(['before', 'silent'])
})

test('afterContent() also waits for the content of a page that was opened meanwhile', async () => {
  const done: string[] = []
  screenAwaits(Promise.resolve())
  const page = Promise.withResolvers<void>()
  afterContent(() => {
    done.push('first')
    screenAwaits(page.promise)
  })
  afterContent(() => done.push('second'))
  await jest.advanceTimersByTimeAsync(100)
  expect(done).toEqual(['first'])
  page.resolve()
  await jest.advanceTimersByTimeAsync(10)
  expect(done).toEqual(['first', 'second'])
})
