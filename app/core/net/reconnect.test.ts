import { network } from '#/platform/network'

test('onReconnect() notifies once the connection is stable, at most every five seconds', () => {
  jest.useFakeTimers()
  const onChange = jest.spyOn(network, 'onChange')
  const { onReconnect: onLineBack } = jest.requireActual<typeof import('./reconnect')>('./reconnect')
  const turn = (isThere: boolean) => onChange.mock.lastCall?.[0](isThere)
  const listener = jest.fn()
  const stop = onLineBack(listener)
  const after = (time: number, ...states: boolean[]) => {
    for (const state of states) turn(state)
    jest.advanceTimersByTime(time)
    return listener.mock.calls.length
  }
  expect([
    after(1000, true),
    after(1000, false),
    after(100, true),
    after(1000, false),
    after(1000, true, true),
    after(1000, false, true, false, true),
    after(5000),
  ]).toEqual([0, 0, 0, 0, 1, 1, 2])
  stop()
  expect(after(9000, false, true)).toBe(2)
})
