import { CustomError } from '#/core/error/CustomError'
import { LoadingOverlay } from '#/core/feedback/LoadingOverlay'
import { ToastService } from '#/core/feedback/Toast'
import { createActionLock } from './createActionLock'
import { preventDoubleTap } from './preventDoubleTap'

beforeEach(() => jest.useFakeTimers())

test('createActionLock(): a press during a long action shows the overlay until it ends', async () => {
  const once = createActionLock()
  let end = () => {}
  const press = () => once(() => new Promise<void>(done => (end = done)))
  const pressed = press()
  await press()
  expect(LoadingOverlay.isShown()).toBe(false)
  jest.advanceTimersByTime(11_000)
  await press()
  expect(LoadingOverlay.isShown()).toBe(true)
  end()
  await pressed
  expect(LoadingOverlay.isShown()).toBe(false)
})

test.each([
  ['repeats the last press after a correction', 'E_CORRECTED', 5000, 2],
  ['repeats none after another failure', 'E_ELSEWHERE', 5000, 1],
  ['repeats none whose overlay has gone', 'E_CORRECTED', 11_000, 1],
])('createActionLock() %s', async (_, code, after, times) => {
  const once = createActionLock()
  const reply = Promise.withResolvers<void>()
  const work = jest.fn(() => reply.promise)
  const pressed = once(work)
  jest.advanceTimersByTime(11_000)
  await once(work)
  jest.advanceTimersByTime(after)
  work.mockResolvedValue()
  reply.reject(new CustomError(code))
  await pressed
  expect(work).toHaveBeenCalledTimes(times)
})

test('createActionLock() shows a failure once, and the next press works', async () => {
  const show = jest.spyOn(ToastService, 'show')
  const work = jest.fn().mockRejectedValueOnce(new Error('没有保存'))
  const inner = createActionLock()
  const press = preventDoubleTap(() => inner(work))
  const pressed = press()
  await jest.advanceTimersByTimeAsync(600)
  await pressed
  expect(show.mock.calls).toEqual([['没有保存']])
  work.mockResolvedValueOnce('saved')
  expect(await inner(work)).toBe('saved')
})

test('preventDoubleTap() runs the work once, also if it ends before the second press', async () => {
  const work = jest.fn()
  const press = preventDoubleTap(work)
  void press()
  await jest.advanceTimersByTimeAsync(300)
  await press()
  expect(work).toHaveBeenCalledTimes(1)
})
