import { inTurn } from './inTurn'

test('of requests that come too soon only the last goes out, also where the clock is set back', async () => {
  const mayGo = inTurn(10)
  // Freezes the clock, so that a busy machine does not matter.
  const timer = jest.spyOn(performance, 'now').mockReturnValue(0)
  expect(await mayGo()).toBe(true)
  const clock = jest.spyOn(Date, 'now').mockReturnValue(0)
  expect(await Promise.all([mayGo(), mayGo(), mayGo()])).toEqual([false, false, true])
  for (const stopped of [clock, timer]) stopped.mockRestore()
})
