import { observableRef } from 'mobx'
import { nav, toast } from '#/core/ServiceHub'
import { toggled } from '#/core/tool'
import type { PickerParams } from '../scenes'

export class ChooseCityMultiModel {
  /** In order of selection. */
  @observableRef accessor area: string[]
  readonly maxSelectedNum = 3

  constructor({ area = [] }: PickerParams<'chooseCityMulti'>) {
    this.area = [...area]
  }

  onAreaPress = (code: string) => {
    const isFull = !this.area.includes(code) && this.area.length >= this.maxSelectedNum
    if (isFull) toast.show('最多只能选3个城市')
    else this.area = toggled(this.area, code)
  }

  onConfirm = () => nav.ok({ area: [...this.area] })
}
