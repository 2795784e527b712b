import { observable } from 'mobx'
import { i, nav } from '#/core/ServiceHub'
import { guardUnsavedChanges, validate } from '#/core/tool'

type Amount = string | number
export interface ITCasePriceParams {
  /** In 10,000 yen; an empty text or 0 means no limit. */
  price: { minPrice: Amount; maxPrice: Amount; checkedPrice: boolean }
}

const isZero = (amount: Amount) => amount === '0'
/** True for a text that is no positive number in plain digits: `Number` also accepts signs and exponents. */
const isNoAmount = (amount: Amount) =>
  typeof amount === 'string' && amount !== '' && !(/^\d+(\.\d+)?$/.test(amount) && Number(amount))

export class ITCasePriceModel {
  @observable accessor minPrice: Amount
  @observable accessor maxPrice: Amount
  /** Negotiable, depending on the engineer's skill. */
  @observable accessor checkedPrice: boolean
  readonly exit

  constructor({ price }: ITCasePriceParams) {
    this.minPrice = price.minPrice || ''
    this.maxPrice = price.maxPrice || ''
    this.checkedPrice = price.checkedPrice
    // Only typed numbers need a question before they are discarded, not cleared fields.
    const isTyped = (now: Amount, given: Amount) => now !== '' && now !== given && given !== 0
    this.exit = guardUnsavedChanges(
      () => [this.checkedPrice, isTyped(this.minPrice, price.minPrice), isTyped(this.maxPrice, price.maxPrice)],
      'japanese',
    )
  }

  onPriceChange = (text: string, end: 'min' | 'max') => {
    if (end === 'min') this.minPrice = text
    else this.maxPrice = text
  }
  onCheckPress = () => {
    this.checkedPrice = !this.checkedPrice
  }

  onSavePress = () => {
    const { minPrice: from, maxPrice: to, checkedPrice: discussion } = this
    const mayGo =
      discussion ||
      validate([
        [isZero(to), i('MAXの値は0以外の数値を設定してください')],
        [isNoAmount(to), i('MAXの値は数値を設定してください')],
        [isZero(from), i('MINの値は0以外の数値を設定してください')],
        [isNoAmount(from), i('MINの値は数値を設定してください')],
        [from && to && Number(to) < Number(from), i('MAXの値はMINの値より大きく設定してください')],
        [!from && !to, i('MINの値、または、MAXの値を設定してください')],
      ])
    if (mayGo) nav.ok({ salary: { from, to }, discussion })
  }
}
