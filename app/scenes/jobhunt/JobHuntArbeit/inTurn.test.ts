import { inTurn } from './inTurn'

test('of requests that come too soon only the last goes out, also where the clock is set back', async () => {
  const mayGo = inTurn(10)
  expect(await mayGo()).toBe(true)
  const clock = jest.spyOn(Date, 'now').mockReturnValue(0)
  expect(await Promise.all([mayGo(), mayGo(), mayGo()])).toEqual([false, false, true])
  clock.mockRestore()
})
