import { observable } from 'mobx'
import { View } from 'react-native'
import { DatePicker } from '#/components/DatePicker/DatePicker'
import type { Sex } from '../UserRegisterData'
import { CRegisterInput } from '../widgets/CRegisterInput'
import { CRegisterSexSelect } from '../widgets/CRegisterSexSelect'
import { CRegisterTitle } from '../widgets/CRegisterTitle'
import { CRegisterTitleSpec } from '../widgets/CRegisterTitleSpec'
import { type StepProps, wizardPage } from '../wizardPage'

class NameForm {
  @observable accessor name: string
  @observable accessor sexItem: Sex | undefined
  @observable accessor birth: string
  readonly minYear = new Date().getFullYear() - 60

  constructor({ userData }: StepProps) {
    this.name = userData.name ?? ''
    this.sexItem = userData.sexItem
    this.birth = userData.birth || '1990-01-01'
  }

  get valid() {
    return this.name !== '' && this.sexItem !== undefined
  }
  get answers() {
    const { name, sexItem, birth } = this
    return { name, sexItem, birth }
  }

  onChangeName = (name: string) => {
    this.name = name
  }
  onPressSex = (sex: Sex) => {
    this.sexItem = sex
  }
  onChangeBirth = ({ key }: { key: string }) => {
    this.birth = key
  }
}

export const CRegisterStepName = wizardPage({
  form: NameForm,
  stands: true,
  draw: ({ form, wheel }) => (
    <>
      <View>
        <CRegisterTitle type="second" content="现在，请您输入以下信息，" />
        <CRegisterTitle type="second" content="以便我们为您生成在线简历，立刻找工作" />
      </View>
      <CRegisterTitleSpec content="数据显示具有完备的在线简历会获得更多的沟通机会～" />
      <CRegisterTitle type="first" content="你的姓名" />
      <CRegisterInput
        placeholder="请输入你的名字"
        autoComplete="name"
        value={form.name}
        onChangeText={form.onChangeName}
      />
      <CRegisterTitle type="first" content="性别" />
      <CRegisterSexSelect selected={form.sexItem} onPress={form.onPressSex} />
      <CRegisterTitle type="first" content="出生日期" />
      <DatePicker {...wheel} minYear={form.minYear} defaultValue={form.birth} onValueChange={form.onChangeBirth} />
    </>
  ),
})
