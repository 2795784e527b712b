import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { settled } from '#/testing/settled'
import { RecruitArbeitModel } from './RecruitArbeit/RecruitArbeitModel'
import { RecruitEmployeeModel } from './RecruitEmployee/RecruitEmployeeModel'

const published = (...types: string[]) => {
  server.answers['/api/position/list'] = { items: types.map(positionType => ({ positionType })), totalItems: 0 }
}

beforeEach(() => {
  appModel.user = { _id: 'me' }
  server.answers['/api/category/list'] = { items: [], totalItems: 0 }
})

test('a kind of position that is no longer published makes room for the first one, and takes its skills along', async () => {
  published('0101', '0301', '0101')
  const model = new RecruitArbeitModel()
  await model.initPosition()
  expect(model.position.map(({ key }) => key)).toEqual(['0101', '0301'])
  model.condition.change({ position: '0301', keyword: ['java'], sex: 'F' })
  published('0101')
  await model.initPosition()
  expect(model.condition.value).toMatchObject({ position: '0101', keyword: [], sex: 'F' })
})

test('a position that passes its review while the list is open brings its candidates', async () => {
  const clock = jest.spyOn(performance, 'now').mockReturnValue(0)
  published()
  server.answers['/api/user/getActiveTime'] = 10
  server.answers['/api/user/recommend'] = { items: [], totalItems: 0 }
  const model = new RecruitEmployeeModel()
  const stop = model.list.follow()
  await settled(20)
  server.asked = []
  published('0301')
  clock.mockReturnValue(60_000)
  await model.list.refresh()
  await settled(20)
  expect([model.condition.value.position, server.asked.includes('POST /api/user/recommend')]).toEqual(['0301', true])
  stop()
  clock.mockRestore()
})

test('another kind of position begins without the skills of the last one; full-time also without its other limits', async () => {
  published('0101', '0301')
  for (const [model, sex] of [
    [new RecruitArbeitModel(), 'F'],
    [new RecruitEmployeeModel(), ''],
  ] as const) {
    await model.initPosition()
    model.condition.change({ position: '0101', keyword: ['java'], sex: 'F' })
    model.onPositionPress({ key: '0301', value: '' })
    expect(model.condition.value).toMatchObject({ position: '0301', keyword: [], sex })
  }
})

test('the filter is given what limits the list, and takes away what it leaves out', async () => {
  published('0101')
  const model = new RecruitEmployeeModel()
  await model.initPosition()
  model.condition.change({ language: ['0002'], ageFrom: 20, ageTo: 30 })
  const searchCondition = { language: undefined, ageFrom: undefined, ageTo: undefined, sex: 'M', visaType: '' }
  const opened = jest.spyOn(nav, 'go').mockResolvedValue({ filterCondition: {}, searchCondition } as never)
  await model.onFilterPress()
  const condition = { language: ['0002'], ageFrom: 20, ageTo: 30, visaType: '' }
  expect(opened).toHaveBeenCalledWith('employeeFilterV2', { condition, position: '0101', searchType: 'employee' })
  expect([model.condition.value.language, model.filterSelected]).toEqual([undefined, true])
})
