import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { ChooseCityModel } from '../ChooseCity/ChooseCityModel'
import { PositionModel } from './PositionModel'

const taker = { setPosition: jest.fn() }
const opened = (positionKey = '') => new PositionModel({ fromModel: taker, positionKey })
const search = async (model: PositionModel, keyword: string) => {
  model.onKeyWordChange(keyword)
  await model.search()
  return model.items.map(({ value, children }) => [value, children.map(child => child.value).join()])
}

beforeEach(() => {
  jest.restoreAllMocks()
  taker.setPosition.mockClear()
  server.asked = []
  server.answers = {}
  appModel.user = { setting: {} }
})

test('PositionModel.search() finds groups and categories by a keyword, without the server', async () => {
  const model = opened()
  expect(await search(model, '运营')).toEqual([
    ['企画/运营', '企画/运营'],
    ['直播', '直播运营'],
  ])
  expect(await search(model, '直播')).toEqual([['直播', '直播主播,直播运营']])
  expect(await search(model, '工程')).toEqual([
    ['建筑/装修/设备', '建筑设计/工程,工程管理'],
    ['技能类', '工程师'],
  ])
  expect(await search(model, '')).toHaveLength(17)
  expect(server.asked).toEqual([])
})

test('PositionModel.search() asks the server about other words, and again after a failure', async () => {
  const model = opened('1702')
  server.answers['/api/positionMapping/list'] = new Error('no line')
  expect(await search(model, 'Java')).toHaveLength(17)
  server.answers['/api/positionMapping/list'] = {
    items: [{ position: '1302' }, { position: '1302' }, { position: '9' }],
  }
  expect(await search(model, 'Java')).toEqual([['技能类', 'IT技術者']])
  expect(model.selectParentItem).toBe('')
  await model.search()
  expect(server.asked).toHaveLength(2)
})

test('PositionModel returns a choice once, and nothing if it is unchanged', async () => {
  const cancel = jest.spyOn(nav, 'cancel').mockReturnValue()
  const own = { key: '1702', value: '直播运营' }
  const other = { key: '1701', value: '直播主播' }
  const model = opened('1702')
  model.selectPosition(other)
  model.selectPosition(own)
  opened('1702').selectPosition(own)
  expect([taker.setPosition.mock.calls, cancel.mock.calls.length]).toEqual([[[other]], 2])
})

test('PositionModel and ChooseCityModel lead to the next step of a first job wish', () => {
  const go = jest.spyOn(nav, 'go').mockResolvedValue(undefined)
  const position = { key: '1702', value: '直播运营' }
  new PositionModel({ mod: 'positionDetail' }).selectPosition(position)
  appModel.user.mod = 'initCatch'
  opened().selectPosition(position)
  new ChooseCityModel({ mod: 'first', area: '', initData: { position: '1702' } }).onAreaPress('270008')
  expect(go.mock.calls).toEqual([
    ['chooseCity', { area: '', mod: 'positionDetail', initData: { position: '1702' } }],
    ['chooseCity', { area: '', mod: 'first', initData: { position: '1702' } }],
    ['industry', { mod: 'first', initData: { position: '1702', place: ['270008', '', ''] } }],
  ])
  expect(taker.setPosition).not.toHaveBeenCalled()
})
