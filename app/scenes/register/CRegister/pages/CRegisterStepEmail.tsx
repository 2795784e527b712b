import { observable, observableRef } from 'mobx'
import { homeTownWheels } from '#/components/Picker/homeTownWheels'
import { Wheels } from '#/components/Picker/Wheels'
import type { ChinaProvince } from '#/core/helper/serverLists'
import { CONST } from '#/core/ServiceHub'
import { CRegisterInput } from '../widgets/CRegisterInput'
import { CRegisterTitle } from '../widgets/CRegisterTitle'
import { CRegisterTitleSpec } from '../widgets/CRegisterTitleSpec'
import { type StepProps, wizardPage } from '../wizardPage'

class EmailForm {
  @observable accessor email: string
  /** Keys of a province and a city. */
  @observableRef accessor home: { province: string; city: string }
  readonly wheels
  private readonly provinces: readonly ChinaProvince[]

  constructor({ userData: { email = '', province, city }, chinaCities }: StepProps) {
    this.email = email
    this.provinces = chinaCities
    this.wheels = homeTownWheels(chinaCities)
    this.home = { province: province?.key ?? chinaCities[1]?.key ?? '', city: city?.key ?? '' }
  }

  get valid() {
    return CONST.REG.EMAIL.test(this.email)
  }
  get answers() {
    const { email, home } = this
    const province = this.provinces.find(({ key }) => key === home.province)
    if (!province) return { email }
    const { key, value, children } = province
    // A new province resets the city.
    return {
      email,
      province: { key, value },
      city: children.find(city => city.key === home.city) ?? { key: '', value: '' },
    }
  }

  onChangeEmail = (email: string) => {
    this.email = email
  }
  onChangeHome = (home: { province: string; city: string }) => {
    this.home = home
  }
}

export const CRegisterStepEmail = wizardPage({
  form: EmailForm,
  mustBeSeen: 'chosenRow',
  draw: ({ form, wheel }) => (
    <>
      <CRegisterTitle type="first" content="请填写你的邮箱地址" />
      <CRegisterTitleSpec content="完成邮箱验证后，即可使用该邮箱登录Kivo" />
      <CRegisterInput
        placeholder="请输入邮箱地址"
        maxLength={50}
        keyboardType="email-address"
        autoComplete="email"
        value={form.email}
        onChangeText={form.onChangeEmail}
      />
      {form.home.province !== '' && (
        <>
          <CRegisterTitle type="first" content="告诉我你的家乡吧 (选填)" />
          <Wheels {...wheel} rules={form.wheels} chosen={form.home} onChange={form.onChangeHome} />
        </>
      )}
    </>
  ),
})
