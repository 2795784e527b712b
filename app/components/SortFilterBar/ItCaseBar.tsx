import { observer } from 'mobx-react-lite'
import { i, j } from '#/core/ServiceHub'
import type { ListCondition } from '#/core/screen/PersistedCondition'
import type { ItCaseCondition } from '#contract'
import { SortFilterBar } from './SortFilterBar'

interface Model {
  condition: ListCondition<ItCaseCondition>
  filterSelected: boolean
  onSortPress: (sort: ItCaseCondition['sort']) => void
  onStationPress: () => unknown
  onFilterPress: () => unknown
}

/** Sort and filter bar above the seekers' IT cases. */
export const ItCaseBar = observer(({ model }: { model: Model }) => (
  <SortFilterBar
    orders={[
      { key: 'recommend' as const, value: i('お薦め') },
      { key: 'time' as const, value: i('最新') },
    ]}
    order={model.condition.value.sort}
    onOrder={model.onSortPress}
    ways={[
      { text: '場所', isOn: model.condition.limits('city', 'line', 'station'), onPress: model.onStationPress },
      { text: j('筛选'), isOn: model.filterSelected, onPress: model.onFilterPress },
    ]}
  />
))
