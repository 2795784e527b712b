import { firstScreenAwaits, firstScreenDrawn, later } from './later'

jest.useFakeTimers()

test('what may wait lets the first rows go first, but not for ever', async () => {
  const done: string[] = []
  let come = () => {}
  later(() => done.push('before'))
  firstScreenAwaits(new Promise<void>(answer => (come = answer)))
  await jest.advanceTimersByTimeAsync(1000)
  firstScreenDrawn()
  await jest.advanceTimersByTimeAsync(400)
  expect(done).toEqual([])
  come()
  await jest.advanceTimersByTimeAsync(0)
  expect(done).toEqual(['before'])

  firstScreenAwaits(new Promise(() => {}))
  later(() => done.push('silent'))
  later(() => done.push('called off'))()
  await jest.advanceTimersByTimeAsync(1600)
  expect(done).toEqual(['before', 'silent'])
})
