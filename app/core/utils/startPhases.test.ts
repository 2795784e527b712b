import { afterFirstPaint, firstScreenAwaits, firstScreenDrawn } from './startPhases'

jest.useFakeTimers()

test('what may wait lets the first rows go first, but not for ever', async () => {
  const done: string[] = []
  let come = () => {}
  afterFirstPaint(() => done.push('before'))
  firstScreenAwaits(new Promise<void>(answer => (come = answer)))
  await jest.advanceTimersByTimeAsync(1000)
  firstScreenDrawn()
  await jest.advanceTimersByTimeAsync(400)
  expect(done).toEqual([])
  come()
  await jest.advanceTimersByTimeAsync(0)
  expect(done).toEqual(['before'])

  firstScreenAwaits(new Promise(() => {}))
  afterFirstPaint(() => done.push('silent'))
  afterFirstPaint(() => done.push('called off'))()
  await jest.advanceTimersByTimeAsync(1600)
  expect(done).toEqual(['before', 'silent'])
})
