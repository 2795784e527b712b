import { View } from 'react-native'
import { BrowseBar } from '#/components/BrowseBar/BrowseBar'
import { ItCaseRow } from '#/components/JobhuntListItems/ItCaseRow'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { PagingList } from '#/components/PagingList/PagingList'
import { i, j } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Styles } from '#/core/theme'
import { CaseListModel } from './CaseListModel'
import type { CaseListParams } from './params'

const orders = () => [
  { key: 'recommend' as const, value: i('お薦め') },
  { key: 'time' as const, value: i('最新') },
]

export const CaseList = screen({
  name: 'MainPositionList',
  page: ({ categoryName }) => categoryName,
  model: CaseListModel,
  draw: ({ model, params }: { model: CaseListModel; params: CaseListParams }) => (
    <View style={[{ flex: 1 }, Styles.body.background]}>
      <ScreenHeader title={params.categoryName} />
      {params.showFilter && (
        <BrowseBar
          orders={orders()}
          order={model.condition.value.sort}
          onOrder={model.onSortPress}
          ways={[
            { text: '場所', isOn: model.condition.limits('city', 'line', 'station'), onPress: model.onStationPress },
            { text: j('筛选'), isOn: model.filterSelected, onPress: model.onFilterPress },
          ]}
        />
      )}
      <PagingList
        model={model.list}
        nothing="データがありません"
        onEndReachedThreshold={0.06}
        renderItem={({ item }) => <ItCaseRow data={item} onPress={() => model.onITCasePress(item.id)} />}
      />
    </View>
  ),
})
