import { ItCaseRow } from '#/components/JobhuntListItems/ItCaseRow'
import { PagingList } from '#/components/PagingList/PagingList'
import { WordSearchPage } from '#/components/SearchHistory/WordSearchPage'
import { SortFilterBar } from '#/components/SortFilterBar/SortFilterBar'
import { openCase } from '#/core/actions/openOffer'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { caseWays } from '../shared/partnerCases'
import { CaseSearchModel } from './CaseSearchModel'

export const CaseSearch = screen({
  name: 'CaseSearch',
  page: 'IT案件搜索',
  model: CaseSearchModel,
  draw: ({ model }) => (
    <WordSearchPage
      model={model}
      placeholder={i('检索条件')}
      hint={i('検索条件 : 開発言語、DB、OS、Framework、APサーバ')}
      title={i('検索履歴')}
    >
      <SortFilterBar
        orders={[{ key: 'time', value: i('最新') }]}
        order="time"
        onOrder={() => {}}
        ways={caseWays(model, 'caseSearch')}
      />
      <PagingList
        model={model.list}
        nothing="該当する案件はありません"
        onEndReachedThreshold={0.06}
        renderItem={({ item }) => <ItCaseRow data={item} publisher onPress={() => openCase(item)} />}
      />
    </WordSearchPage>
  ),
})
