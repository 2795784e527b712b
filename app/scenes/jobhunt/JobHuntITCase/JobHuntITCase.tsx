import { BrowseBar } from '#/components/BrowseBar/BrowseBar'
import { ItCaseRow } from '#/components/JobhuntListItems/ItCaseRow'
import { PagingList } from '#/components/PagingList/PagingList'
import { UpdateNotice } from '#/components/UpdateNotice/UpdateNotice'
import { i, j } from '#/core/ServiceHub'
import { part } from '#/core/screen/screen'
import type { JobHuntModel } from '../JobHunt/JobHuntModel'
import { AttachHead } from '../shared/GuideAttachCard'
import { JobHuntITCaseModel } from './JobHuntITCaseModel'

const orders = () => [
  { key: 'recommend' as const, value: i('お薦め') },
  { key: 'time' as const, value: i('最新') },
]

/** IT cases for single engineers. */
export const JobHuntITCase = part({
  name: 'JobHuntITCase',
  page: 'IT案件',
  noted: 'cItCaseList',
  model: JobHuntITCaseModel,
  draw: ({ model, params: { model: tab } }: { model: JobHuntITCaseModel; params: { model: JobHuntModel } }) => (
    <>
      <BrowseBar
        orders={orders()}
        order={model.condition.value.sort}
        onOrder={model.onSortPress}
        ways={[
          { text: '場所', isOn: model.condition.limits('city', 'line', 'station'), onPress: model.onStationPress },
          { text: j('筛选'), isOn: model.filterSelected, onPress: model.onFilterPress },
        ]}
      />
      <PagingList
        model={model.list}
        nothing="データがありません"
        onEndReachedThreshold={0.06}
        style={tab.foot}
        ListHeaderComponent={
          <>
            <UpdateNotice isShown={model.updated.isShown} text={i('お薦めのIT案件が更新されました')} />
            <AttachHead tab={tab} />
          </>
        }
        renderItem={({ item }) => <ItCaseRow data={item} onPress={() => model.onToDetailPress(item.id)} />}
      />
    </>
  ),
})
