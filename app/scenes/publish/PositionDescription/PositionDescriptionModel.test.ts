import { nav, toast } from '#/core/ServiceHub'
import { blank } from '../PublishPosition/draft'
import { PositionDescriptionModel } from './PositionDescriptionModel'

const told = jest.spyOn(toast, 'show').mockImplementation()
const answered = jest.spyOn(nav, 'ok').mockImplementation()
const go = jest.spyOn(nav, 'go')

beforeEach(() => jest.clearAllMocks())

const open = (description = blank) => new PositionDescriptionModel({ description, publishType: 'employee' })

test.each([
  ['', true],
  ['1', true],
  ['999', true],
  ['0', false],
  ['05', false],
  ['1000', false],
  ['2.5', false],
  ['+3', false],
])('PositionDescriptionModel: %j is a valid number of people to hire: %s', (count, isRight) => {
  const model = open()
  model.setCollectNum(count)
  model.onSavePress()
  expect([answered.mock.calls.length, told.mock.calls.length]).toEqual(isRight ? [1, 0] : [0, 1])
})

test('PositionDescriptionModel keeps the single hire type of an older position until it is changed', async () => {
  const model = open({ ...blank, hireType: '0001' })
  model.onSavePress()
  expect(answered.mock.lastCall?.[0]).toMatchObject({ hireType: '0001', hireTypeV2: [] })
  go.mockResolvedValue({ hireType: ['0002', '0001'] })
  await model.onPressHireType()
  model.onSavePress()
  expect(answered.mock.lastCall?.[0]).toMatchObject({ hireType: '0002', hireTypeV2: ['0002', '0001'] })
})
