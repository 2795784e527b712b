import { PhoneLineModel } from '#/components/PhoneLine/PhoneLineModel'
import { nav, net } from '#/core/ServiceHub'
import { findAccount } from '#/core/signin/codes'
import { pressed, validate } from '#/core/tool'

export interface ModifyNumParams {
  /** Present number without region. */
  phoneNumber: string
}

export class ModifyNumModel extends PhoneLineModel {
  readonly known: string

  constructor({ phoneNumber }: ModifyNumParams) {
    super()
    this.known = phoneNumber
  }

  open() {
    void this.locateAnew()
  }

  @pressed.repeatable async onNext() {
    const isNumber = validate([
      [!this.phone, '请先输入手机号'],
      [this.phone === this.known, '新手机号与原手机号一致'],
    ])
    if (!isNumber) return
    const { number: phone } = this
    const { loginCode } = await findAccount(phone)
    await net.get('/api/account/send', { condition: { mod: 'midify', phone }, loginCode })
    void nav.go('sms', { phone, mod: 'midify' })
  }
}
