import { appModel } from '#/core/store/AppModel'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { SearchWords } from './SearchWords'

test('SearchWords.use() adds a word to those on the server, and clear() removes them there', async () => {
  appModel.user = { _id: 'me' }
  server.answers['/api/history/get'] = { keywords: ['b', 'a'] }
  const words = new SearchWords()
  words.use('c', false)
  words.use('d', true)
  await flushPromises()
  expect(words.items).toEqual(['d', 'c', 'b', 'a'])
  words.clear()
  await flushPromises()
  const own = { condition: { user: 'me' } }
  expect([words.items, server.sent]).toEqual([
    [],
    [
      ['GET /api/history/get', own],
      ['PUT /api/history/update', { ...own, data: { keywords: ['d', 'c', 'b', 'a'] } }],
      ['POST /api/history/update', { ...own, data: { keywords: [] } }],
    ],
  ])
})
