import { AppState } from 'react-native'
import { files } from '#/platform/files'
import { NetworkError } from '#/platform/sendRequest'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { net } from './NetClient'
import { retryAfterSuspend } from './retryAfterSuspend'

const turn = (...states: ('active' | 'inactive' | 'background')[]) => {
  const listeners = jest.mocked(AppState.addEventListener).mock.calls.map(([, listener]) => listener)
  for (const state of states) for (const listener of listeners) listener(state)
}
const leave = () => turn('inactive', 'background')

// Advances the clock beyond the last test's background phase.
beforeEach(() => flushPromises(2))
afterEach(() => turn('active'))

test.each([
  ['cut off by a suspension of the app is retried', true, new NetworkError('cut'), 'sent'],
  ['cut off by a lost connection is not retried', false, new NetworkError('cut'), undefined],
  ['refused by the server is not retried', true, new Error('refused'), undefined],
])('retryAfterSuspend(): a request that was %s', async (_, isLeft, failure, result) => {
  const send = jest
    .fn(async () => 'sent')
    .mockImplementationOnce(async () => {
      if (isLeft) leave()
      throw failure
    })
  const sent = retryAfterSuspend(send).catch(() => undefined)
  await flushPromises()
  expect(send).toHaveBeenCalledTimes(1)
  turn('inactive', 'active')
  expect(await sent).toBe(result)
  expect(send).toHaveBeenCalledTimes(result ? 2 : 1)
})

test.each([
  ['sends a picture again', {}, 2],
  ['does not send a resume again, which would be stored twice', { kind: 'phone-upload' }, 1],
])('net.upload() that was cut off by a suspension of the app %s', async (_, fields, times) => {
  jest.spyOn(files, 'attach').mockResolvedValue()
  server.asked = []
  server.answers['/api/file/add'] = () => {
    leave()
    turn('active')
    return new Error('cut')
  }
  await expect(net.upload('file:///a', fields)).rejects.toThrow()
  expect(server.asked).toHaveLength(times)
})
