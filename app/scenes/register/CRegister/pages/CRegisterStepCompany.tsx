import { observable, observableRef } from 'mobx'
import { CheckBoxView } from '#/components/CheckBoxView/CheckBoxView'
import { isPeriod, type Months, Period, PRESENT_END } from '#/components/Period/Period'
import { i, nav } from '#/core/ServiceHub'
import { hasNoExperience } from '#/core/storage/records/UserRegisterData'
import type { CompanyRecord } from '#contract'
import { CRegisterSelectList } from '../widgets/CRegisterSelectList'
import { CRegisterTitle } from '../widgets/CRegisterTitle'
import { CRegisterTitleSpec } from '../widgets/CRegisterTitleSpec'
import { type StepProps, wizardPage } from '../wizardPage'

const UNTIL_NOW = '1'

class CompanyForm {
  @observable accessor companyName: string
  @observableRef accessor companySelected: CompanyRecord | null
  @observableRef accessor months: Months
  @observable accessor isFilterCompany: boolean
  readonly title: string
  readonly first = `${new Date().getFullYear()}-01`

  constructor({ userData }: StepProps) {
    const { companyName = '', companySelected = null, isFilterCompany, companyStartTime, companyEndTime } = userData
    this.companyName = companyName
    this.companySelected = companySelected
    this.isFilterCompany = isFilterCompany === true
    this.months = {
      start: companyStartTime?.slice(0, 7),
      end: companyEndTime === UNTIL_NOW ? PRESENT_END : companyEndTime?.slice(0, 7),
    }
    this.title = hasNoExperience(userData) ? '最近实习的公司名称' : '最近就职的公司名称'
  }

  get valid() {
    return this.companyName !== '' && isPeriod(this.months)
  }
  get answers() {
    const { companyName, companySelected, isFilterCompany, months } = this
    return {
      companyName,
      companySelected,
      isFilterCompany,
      companyStartTime: months.start && `${months.start}-01`,
      companyEndTime: months.end === PRESENT_END ? UNTIL_NOW : months.end && `${months.end}-01`,
    }
  }

  onSelectCompany = async () => {
    const answer = await nav.go('CRegisterCompanyFilter')
    if (!answer) return
    this.companyName = answer.text
    this.companySelected = answer.companyItem
    // Only companies known to the server can be blocked.
    if (!answer.companyItem) this.isFilterCompany = false
  }
  onCheck = () => {
    this.isFilterCompany = !this.isFilterCompany
  }
  onChangeMonths = (months: Months) => {
    this.months = months
  }
}

export const CRegisterStepCompany = wizardPage({
  form: CompanyForm,
  draw: ({ form }) => (
    <>
      <CRegisterTitle type="first" content={form.title} />
      <CRegisterSelectList
        label={form.title}
        entries={form.companyName ? [{ key: form.companyName, value: form.companyName }] : []}
        onSelect={form.onSelectCompany}
      />
      <CheckBoxView
        disabled={!form.companySelected}
        checked={form.isFilterCompany}
        onPress={form.onCheck}
        preText="屏蔽该公司，此公司将无法看到你的信息"
      />
      {form.companyName !== '' && !form.companySelected && (
        <CRegisterTitleSpec content="在检索结果中选择公司后，才能屏蔽该公司" />
      )}
      <CRegisterTitle type="first" content="在这个公司工作的时间段" />
      <Period
        untilNow
        value={form.months}
        onChange={form.onChangeMonths}
        start={{ placeholder: '入职时间', title: i('入职时间'), first: form.first }}
        end={{ placeholder: '离职时间', title: i('离职时间'), first: form.first }}
      />
    </>
  ),
})
