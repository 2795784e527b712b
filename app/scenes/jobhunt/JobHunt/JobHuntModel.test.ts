import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { sayYes } from '#/testing/questions'
import { server } from '#/testing/server'
import type { HopeRecord } from '#contract'
import { JobHuntEmployeeModel } from '../JobHuntEmployee/JobHuntEmployeeModel'
import { JobHuntModel } from './JobHuntModel'

test('what the press has asked for serves the first list alone: a wish added since is in the next one', async () => {
  appModel.user = { _id: 'me', phone: '81' }
  server.answers = { '/api/hope/list': { items: [{ _id: '1' }, { _id: 'added' }], totalItems: 2 } }
  const tab = new JobHuntModel({ wishes: Promise.resolve([{ _id: '1' }]) })
  const ids = async () => (await tab.getWishes()).map(({ _id }) => _id)
  expect([await ids(), await ids()]).toEqual([['1'], ['1', 'added']])
})

test.each<['employee' | 'arbeit', string]>([
  ['employee', 'hope'],
  ['arbeit', 'location'],
])('work of the kind %s needs what is told on the screen %s', async (kind, scene) => {
  appModel.user = { _id: 'me', phone: '81' }
  server.answers = {}
  sayYes()
  const go = jest.spyOn(nav, 'go').mockResolvedValue(undefined)
  await new JobHuntModel({ kind: 'company' }).onKindPress(kind)
  expect(go.mock.lastCall?.[0]).toBe(scene)
})

test.each([{ position: '9999' }, { position: null, place: null, industry: null }, {}])(
  'the wish %j is for no kind of work that there is, and limits nothing',
  async odd => {
    const wishes = Promise.resolve([odd as Partial<HopeRecord>, { position: '0101' }])
    const model = new JobHuntEmployeeModel({ model: new JobHuntModel({ wishes }) })
    await model.list.refresh()
    expect(model.position.map(({ key, value }) => [key, value])).toEqual([
      ['', '不限'],
      ['0101', '营业'],
    ])
    expect(model.condition.value).toMatchObject({ position: '', places: [], industry: [] })
  },
)
