import { observableRef } from 'mobx'
import { router } from '#/core/router/router'
import { error, i, toast } from '#/core/ServiceHub'
import { toggled } from '#/core/tool'
import { chosenIn } from '../Industry/IndustryModel'
import type { Industry, PickerParams } from '../scenes'

export class IndustryV2Model {
  @observableRef accessor selected: Industry[]
  readonly companyName: string
  private readonly params: PickerParams<'industryV2'>

  constructor(params: PickerParams<'industryV2'>) {
    this.params = params
    this.companyName = params.companyName
    this.selected = chosenIn(params.fromModel)
  }

  onPress = (industry: Industry) => {
    this.selected = toggled(this.selected, industry, this.params.mod ? 1 : 3)
  }

  /** Passes the draft of the new company to the opener. */
  onPressAddCompanyV2 = () => {
    const [industry] = this.selected
    if (!industry) return toast.show(i('请选择公司行业'))
    const { key } = industry
    const company = { logo: `industry${key}`, name: this.companyName, industry: key }
    const blank = { size: '', shortName: '', certification: [], status: '0' as const }
    try {
      this.params.cardModel.setCompNameV2?.({ ...company, ...blank })
      router.backTo('cardV2')
    } catch (failure) {
      void error.perform(failure)
    }
  }
}
