import { server } from '#/testing/server'
import { DegreesAndActivity } from './DegreesAndActivity'

test('DegreesAndActivity loads the names of degrees once, and retries after a failure', async () => {
  const known = new DegreesAndActivity()
  server.answers['/api/category/list'] = new Error('no line')
  await known.load()
  server.answers['/api/category/list'] = { items: [{ categoryId: '0005', value: '硕士' }] }
  await known.load()
  await known.load()
  expect(known.degrees).toEqual({ '0005': '硕士' })
  expect(server.asked.filter(call => call.endsWith('/category/list'))).toHaveLength(2)
})
