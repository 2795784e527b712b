import { sendRequest } from './sendRequest'

test.each([
  ['a minute', '{}', 60_000],
  ['ten minutes for a file', new FormData(), 600_000],
])('sendRequest() without a reply times out after %s', async (_, body, patience) => {
  const limit = new AbortController()
  const timeout = jest.spyOn(AbortSignal, 'timeout').mockReturnValue(limit.signal)
  globalThis.fetch = (_address, request) =>
    new Promise((_answered, fail) => request?.signal?.addEventListener('abort', () => fail(new Error('Aborted'))))
  const asked = sendRequest('https://kivo.invalid', { method: 'POST', body })
  limit.abort()
  await expect(asked).rejects.toThrow(TypeError)
  expect(timeout).toHaveBeenLastCalledWith(patience)
})
