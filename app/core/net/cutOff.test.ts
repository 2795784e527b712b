import { AppState } from 'react-native'
import { NoReply } from '#/platform/exchange'
import { thoughCutOff } from './cutOff'

const [, tell] = jest.mocked(AppState.addEventListener).mock.calls[0] ?? []

test.each([
  ['a call came meanwhile', true, new NoReply('cut'), 'sent'],
  ['the line was lost', false, new NoReply('cut'), undefined],
  ['the server refused it', true, new Error('refused'), undefined],
])('what did not go out: %s', async (_, isLeft, failure, result) => {
  const send = jest
    .fn(async () => 'sent')
    .mockImplementationOnce(async () => {
      if (isLeft) tell?.('background')
      throw failure
    })
  expect(await thoughCutOff(send).catch(() => undefined)).toBe(result)
  expect(send).toHaveBeenCalledTimes(result ? 2 : 1)
})
