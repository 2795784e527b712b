import { inTurn } from './inTurn'

test('inTurn() lets only the last of several quick requests go out', async () => {
  const mayGo = inTurn(10)
  // Freezes the clock, so that a busy machine does not matter.
  const timer = jest.spyOn(performance, 'now').mockReturnValue(0)
  expect(await mayGo()).toBe(true)
  const clock = jest.spyOn(Date, 'now').mockReturnValue(0)
  expect(await Promise.all([mayGo(), mayGo(), mayGo()])).toEqual([false, false, true])
  for (const stopped of [clock, timer]) stopped.mockRestore()
})
