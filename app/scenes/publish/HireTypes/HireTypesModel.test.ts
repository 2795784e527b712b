import { PositionDescriptionHireTypeModel } from './HireTypesModel'

test('PositionDescriptionHireTypeModel: the type "any" cannot be combined with others', () => {
  const model = new PositionDescriptionHireTypeModel({ publishType: 'arbeit', chosen: ['0006', '0001'] })
  const press = (key: string) => {
    model.onPressHireTypeItem({ key, value: '' })
    return model.selectData
  }
  expect([press('0000'), press('0003'), press('0002'), press('0003'), press('0000'), press('0000')]).toEqual([
    ['0000'],
    ['0003'],
    ['0003', '0002'],
    ['0002'],
    ['0000'],
    [],
  ])
})
