import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { CompanyRow } from '#/components/JobhuntListItems/CompanyRow'
import { EmployeePosition } from '#/components/JobhuntListItems/EmployeePosition'
import { ItCaseRow } from '#/components/JobhuntListItems/ItCaseRow'
import { KindTabs } from '#/components/KindTabs/KindTabs'
import { PagingList } from '#/components/PagingList/PagingList'
import { Press } from '#/components/Press/Press'
import { WordSearchPage } from '#/components/SearchHistory/WordSearchPage'
import { TabContent } from '#/components/TabContent/TabContent'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import type { JobHuntKind } from '../JobHunt/JobHuntModel'
import { SearchResumeModel } from './SearchResumeModel'

interface ViewProps {
  model: SearchResumeModel
}

const City = observer(({ model }: ViewProps) => (
  <Press onPress={model.onCityPress} style={styles.city}>
    <Text numberOfLines={1} style={styles.cityName}>
      {model.cityName}
    </Text>
    <Icon name="down" size={14} color={Color.textGray} />
  </Press>
))

const Tabs = observer(({ model }: ViewProps) => (
  <View style={styles.tabs}>
    <KindTabs
      data={[
        { key: '0', value: i(model.isItCase ? '職位' : '职位') },
        { key: '1', value: i(model.isItCase ? '会社' : '公司') },
      ]}
      active={model.searchType}
      onPress={model.onSearchType}
    />
  </View>
))

const results = (model: SearchResumeModel) => {
  if (model.searchType === '1') {
    return (
      <PagingList
        model={model.companies}
        nothing={model.isItCase ? '該当する会社はありません' : undefined}
        onEndReachedThreshold={0.06}
        renderItem={({ item }) => <CompanyRow data={item} onPress={() => model.onCompanyRowPress(item.id)} />}
      />
    )
  }
  return model.isItCase ? (
    <PagingList
      model={model.cases}
      nothing="該当する案件はありません"
      onEndReachedThreshold={0.06}
      renderItem={({ item }) => <ItCaseRow data={item} onPress={() => model.onToITPositionPress(item.id)} />}
    />
  ) : (
    <PagingList
      model={model.jobs}
      onEndReachedThreshold={0.06}
      renderItem={({ item }) => <EmployeePosition data={item} onPress={() => model.onPositionRowPress(item.id)} />}
    />
  )
}
const Results = observer(({ model }: ViewProps) => <TabContent tab={model.searchType}>{results(model)}</TabContent>)

/** Text search for positions and companies in a prefecture. */
export const SearchResume = screen({
  name: 'SearchResume',
  page: '検索',
  noted: 'cSearchResume',
  model: SearchResumeModel,
  draw: ({ model }: ViewProps & { params: { kind?: JobHuntKind } }) => {
    const { isItCase } = model
    return (
      <WordSearchPage
        model={model}
        place={<City model={model} />}
        placeholder={isItCase ? i('検索条件') : i('输入职位或公司')}
        hint={isItCase ? i('検索条件 : 開発言語、DB、OS、Framework、APサーバ') : undefined}
        title={isItCase ? i('検索履歴') : i('搜索历史')}
      >
        <Tabs model={model} />
        <Results model={model} />
      </WordSearchPage>
    )
  },
})

const styles = StyleSheet.create({
  city: { height: 44, maxWidth: 96, flexDirection: 'row', alignItems: 'center', gap: 2, paddingLeft: 16 },
  cityName: { ...Font.font14, flexShrink: 1, color: Color.textDark },
  tabs: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth, borderColor: Color.line },
})
