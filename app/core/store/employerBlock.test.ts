import { CustomError } from '#/core/error/CustomError'
import { error } from '#/core/error/error'
import { state } from '#/core/state/AppState'
import { session } from '#/core/state/session'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { blockEmployer, resumeEmployerBlock, storeEmployerBlock } from './employerBlock'

test('a block that was lost with the connection is sent at the next start of the same user, once', async () => {
  session.cookie = 'me'
  state.user._id = 'me'
  server.answers = { '/api/unlike/get': {}, '/api/unlike/add': new Error('no line') }
  jest.useFakeTimers({ doNotFake: ['performance'] })
  await storeEmployerBlock('me', 'employer')
  void blockEmployer('me', 'employer')
  await jest.advanceTimersByTimeAsync(100_000)
  jest.useRealTimers()
  server.answers['/api/unlike/add'] = {}
  const added = async (me: string) => {
    state.user._id = me
    server.sent = []
    await resumeEmployerBlock()
    await flushPromises()
    return server.sent.filter(([call]) => call === 'POST /api/unlike/add').map(([, sent]) => sent)
  }
  // Another one who registers on the same phone.
  await storeEmployerBlock('another', 'company')
  expect([await added('another'), await added('me'), await added('me')]).toEqual([
    [{ data: { id: 'company', user: 'another', type: 'company' } }],
    [{ data: { id: 'employer', user: 'me', type: 'company' } }],
    [],
  ])
})

test('a block that the server has refused is not sent again', async () => {
  session.cookie = 'me'
  state.user._id = 'me'
  const told = jest.spyOn(error, 'perform').mockResolvedValue(undefined)
  server.answers = { '/api/unlike/get': {}, '/api/unlike/add': new CustomError(400, '该公司不存在') }
  await storeEmployerBlock('me', 'employer')
  await blockEmployer('me', 'employer')
  await resumeEmployerBlock()
  expect(told).toHaveBeenCalledTimes(1)
})
