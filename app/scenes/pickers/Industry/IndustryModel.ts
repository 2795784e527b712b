import { observableRef } from 'mobx'
import { i, localTableData, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { pressed, toggled } from '#/core/tool'
import { IndustryTable } from '#/data/IndustryTable'
import type { ChainParams, Industry, IndustryTaker, PickerParams } from '../scenes'
import { closeWith } from '../shared/closeWith'
import { saveFirst } from '../shared/saveFirst'

/** Present selection of an opener. */
export const chosenIn = ({ industryKey, company }: Omit<IndustryTaker, 'setIndustry'>) => {
  const keys = [industryKey ?? company?.industry ?? []].flat()
  return IndustryTable.all.filter(({ key }) => keys.includes(key))
}

export class IndustryModel {
  readonly items = IndustryTable.all
  /** In order of selection. */
  @observableRef accessor selected: Industry[]
  readonly most: 1 | 3

  private readonly params: PickerParams<'industry'>
  private readonly closeWith = closeWith()

  constructor(params: PickerParams<'industry'>) {
    this.params = params
    this.selected = 'fromModel' in params ? chosenIn(params.fromModel) : []
    this.most = params.mod ? 1 : 3
  }

  onPress = (industry: Industry) => {
    this.selected = toggled(this.selected, industry, this.most)
  }

  onSavePress = async () => {
    const { params, selected } = this
    if (!('fromModel' in params)) return this.saveWish(params)
    if (!selected.length) return toast.show(i('请选择公司行业'))
    this.closeWith(() => params.fromModel.setIndustry(selected))
  }

  /** Last step of a first job wish. */
  @pressed private async saveWish({ mod, initData }: ChainParams) {
    const wish = { ...initData, industry: this.selected.map(({ key }) => key) }
    const { deviceId } = appModel.user
    await saveFirst({
      screen: this,
      kind: 'employee',
      add: user => localTableData.add('hope', { ...wish, user, deviceId }),
      // Closes all three pickers.
      answer: mod === 'positionDetail' ? place => place.ok({}, 3) : undefined,
    })
  }
}
