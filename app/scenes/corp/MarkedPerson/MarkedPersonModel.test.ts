import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { MarkedPersonModel, type MarkedPersonParams } from './MarkedPersonModel'

const items = [{ employee: 'a', user: 'a', createBy: 'a', from: 'a', to: 'me' }]
const sent: { [path: string]: unknown } = {}
const noted = (path: string, answer: unknown) => {
  server.answer(path, (query: unknown) => {
    sent[path] = query
    return answer
  })
}
const open = async (params: Omit<MarkedPersonParams, 'title'>) => {
  appModel.user._id = 'me'
  server.asked = []
  const model = new MarkedPersonModel({ title: '', ...params })
  await model.list.refresh()
  return { model, asked: server.asked.filter(path => /list|List|ecommend/.test(path) && !/category/.test(path)) }
}

test.each(['employee', 'itcase'] as const)(
  'MarkedPersonModel lists a marked %s with a hidden resume as not public',
  async kind => {
    noted('/api/mark/list', { items, totalItems: 1 })
    const hidden = { _id: 'a', user: 'a', hopes: [], visibleResume: false, firstJob: '2015-04-01' }
    for (const path of ['/api/user/recommend', '/api/user/itRecommend']) noted(path, { items: [hidden], totalItems: 1 })
    const { model } = await open({ mod: 'mark', kind })
    expect(JSON.stringify(model.list.items)).toMatch(/简历未公开|経歴は非公開です/)
  },
)

test.each([
  [{ mod: 'mark' }, 'GET /api/mark/list', { condition: { user: 'me', type: 'employee' } }],
  [{ mod: 'mark', positionId: 'p' }, 'GET /api/mark/list', { condition: { position: 'p' } }],
  [{ mod: 'communication', positionId: 'p' }, 'GET /api/message/userList', { positionId: 'p', type: '0' }],
  [
    { mod: 'interview', positionId: 'p' },
    'GET /api/delivery/list',
    { condition: { recruiter: 'me', positions: ['p'] } },
  ],
] as const)('MarkedPersonModel with %j gets ids from %s, then people by them', async (params, path, query) => {
  const [, address] = path.split(' ')
  noted(address ?? '', { items, totalItems: 1 })
  noted('/api/user/recommend', { items: [], totalItems: 0 })
  expect((await open(params)).asked).toEqual([path, 'POST /api/user/recommend'])
  expect(sent[address ?? '']).toMatchObject(query)
  expect(sent['/api/user/recommend']).toMatchObject({ condition: { user: ['a'], type: 'employee' } })

  noted(address ?? '', { items: [], totalItems: 0 })
  const { asked, model } = await open(params)
  expect([asked, model.list.answered, model.list.items]).toEqual([[path], true, []])
})
