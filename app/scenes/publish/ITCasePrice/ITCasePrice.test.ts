import { nav, toast } from '#/core/ServiceHub'
import { ITCasePriceModel } from './ITCasePriceModel'

const told = jest.spyOn(toast, 'show').mockImplementation(() => {})
const closed = jest.spyOn(nav, 'ok').mockImplementation(() => {})

beforeEach(() => jest.clearAllMocks())

const none = 'MINの値、または、MAXの値を設定してください'
const noNumber = 'MAXの値は数値を設定してください'
test.each<[min: string, max: string, told?: string]>([
  ['', '', none],
  ['60', ''],
  ['', '7.5'],
  ['60', '60'],
  ['80', '60', 'MAXの値はMINの値より大きく設定してください'],
  ['0', '0', 'MAXの値は0以外の数値を設定してください'],
  ['0', '60', 'MINの値は0以外の数値を設定してください'],
  ['-5', '60', 'MINの値は数値を設定してください'],
  ...['00', '1e9', '0x9', '-5', '６０'].map((max): [string, string, string] => ['5', max, noNumber]),
])('ITCasePriceModel accepts or refuses the price from "%s" to "%s"', (min, max, text = '') => {
  const model = new ITCasePriceModel({ price: { minPrice: 0, maxPrice: '', checkedPrice: false } })
  model.onPriceChange(min, 'min')
  model.onPriceChange(max, 'max')
  model.onSavePress()
  expect(told.mock.calls).toEqual(text ? [[text]] : [])
  expect(closed.mock.calls).toEqual(text ? [] : [[{ salary: { from: min, to: max }, discussion: false }]])
})
