import { CONST, nav, net } from '#/core/ServiceHub'
import { KeptCondition } from '#/core/screen/KeptCondition'
import { listModel } from '#/core/screen/ListModel'
import { Shortly } from '#/core/screen/Shortly'
import { anyCase, partnerCaseRow } from '../shared/partnerCases'

/** The IT cases that companies offer each other. */
export class CaseBrowseModel {
  readonly condition = new KeptCondition(CONST.FILTER.TALENT, anyCase)
  /** The list has just been brought up to date, and says so. */
  readonly updated = new Shortly()

  readonly list = listModel({
    limit: 6,
    observable: () => this.condition.value,
    prepare: () => this.condition.load(),
    fetch: page => {
      const condition = { ...this.condition.value, business: true } as const
      return net.get('/api/position/itCaseList', { condition, ...page, isFilterCharge: true, sort: 'time' }, false)
    },
    taken: ({ items }, { refresh, isQuiet }) => {
      if (refresh && !isQuiet && items.length) this.updated.show()
    },
    row: (item, { options }) => partnerCaseRow(item, options),
  })

  events = { reloadBTBCaseList: () => void this.list.refresh() }
  close = () => this.updated.hide()

  onSearchPress = () => void nav.go('caseSearch')
}
