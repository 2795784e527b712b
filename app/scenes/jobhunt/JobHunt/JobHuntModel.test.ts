import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { JobHuntModel } from './JobHuntModel'

test('what the press has asked for serves the first list alone: a wish added since is in the next one', async () => {
  appModel.user = { _id: 'me', phone: '81' }
  server.answers = { '/api/hope/list': { items: [{ _id: '1' }, { _id: 'added' }], totalItems: 2 } }
  const tab = new JobHuntModel({ wishes: Promise.resolve([{ _id: '1' }]) })
  const ids = async () => (await tab.getWishes()).map(({ _id }) => _id)
  expect([await ids(), await ids()]).toEqual([['1'], ['1', 'added']])
})
