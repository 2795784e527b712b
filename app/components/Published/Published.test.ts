import { error } from '#/core/ServiceHub'
import { server } from '#/testing/server'
import { Published } from './Published'

test.each([
  ['arrived, but for its answer', true],
  ['never arrived', false],
])('a refresh that %s uses up one of the day’s', async (_, arrives) => {
  jest.spyOn(error, 'perform').mockResolvedValue(undefined)
  let [count, isCut] = [3, true]
  server.answers['/api/position/updateAt'] = () => {
    if (!isCut || arrives) count--
    return isCut ? new Error('no line') : {}
  }
  const published = new Published({
    resource: 'position',
    mayBecome: {},
    refreshesLeft: async () => count,
    onStatus: [],
    onRefresh: [],
  })
  published.take({ _id: 'p', status: '0', polishNumber: 3 })
  await published.onRefreshPress()
  isCut = false
  await published.onRefreshPress()
  expect([published.polishNumber, count]).toEqual([2, 2])
  await published.onRefreshPress()
  expect(count).toBe(1)
})
