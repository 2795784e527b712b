import { nav } from '#/core/ServiceHub'
import type { PickerParams } from '../scenes'
import { closeWith } from '../shared/closeWith'

/** Modes in which a press on the selected prefecture deselects it. */
const clearing: readonly (string | undefined)[] = ['hope', 'caseBrowse', 'caseSearch', 'friends']

export class ChooseCityModel {
  readonly area: string
  private readonly params: PickerParams<'chooseCity'>
  private readonly leave = closeWith()

  constructor(params: PickerParams<'chooseCity'>) {
    this.params = params
    this.area = params.area ?? ''
  }

  onAreaPress = (area: string) => {
    const { params } = this
    if (params.mod === 'first' || params.mod === 'positionDetail') {
      const initData = { ...params.initData, place: [area, '', ''] }
      return void nav.go('industry', { mod: params.mod, initData })
    }
    if (area !== this.area) return nav.ok({ area })
    if (clearing.includes(params.mod)) return nav.ok({ area: '' })
    this.leave()
  }
}
