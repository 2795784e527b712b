import { observer } from 'mobx-react-lite'
import { Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { CompanyRow } from '#/components/JobhuntListItems/CompanyRow'
import { EmployeePosition } from '#/components/JobhuntListItems/EmployeePosition'
import { ItCaseRow } from '#/components/JobhuntListItems/ItCaseRow'
import { KivoHeader } from '#/components/KivoHeader/KivoHeader'
import { PagingList } from '#/components/PagingList/PagingList'
import { Press } from '#/components/Press/Press'
import { SearchField } from '#/components/SearchField/SearchField'
import { SearchHistory } from '#/components/SearchHistory/SearchHistory'
import { i, nav } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import type { JobHuntKind } from '../JobHunt/JobHuntModel'
import { SearchResumeModel } from './SearchResumeModel'
import { styles } from './SearchResumeStyles'

interface ViewProps {
  model: SearchResumeModel
}

const Header = observer(({ model }: ViewProps) => (
  <KivoHeader>
    <Press onPress={model.onCityPress} style={styles.city}>
      <Text numberOfLines={1} style={styles.cityName}>
        {model.cityName}
      </Text>
      <Icon name="down" size={14} color={Color.textGray} />
    </Press>
    <View style={styles.divider} />
    <SearchField
      value={model.text}
      placeholder={model.isItCase ? i('検索条件') : i('输入职位或公司')}
      onChangeText={model.onTextChange}
      onSearch={() => model.onSearchPress(model.text, true)}
      style={styles.field}
    />
    <Press onPress={nav.cancel} style={styles.cancel}>
      <Text style={styles.cancelText}>{i('取消')}</Text>
    </Press>
  </KivoHeader>
))

const Tabs = observer(({ model }: ViewProps) => {
  const names = model.isItCase ? ['職位', '会社'] : ['职位', '公司']
  return (
    <View style={styles.tabs} role="tablist">
      {(['0', '1'] as const).map((type, at) => {
        const isActive = type === model.searchType
        return (
          <Press
            key={type}
            accessibilityRole="tab"
            aria-selected={isActive}
            onPress={() => model.onSearchType(type)}
            style={styles.tab}
          >
            <Text style={[styles.tabText, isActive && styles.active]}>{i(names[at] ?? '')}</Text>
          </Press>
        )
      })}
    </View>
  )
})

const Results = observer(({ model }: ViewProps) => {
  if (model.searchType === '1')
    return (
      <PagingList
        key="companies"
        model={model.companies}
        nothing={model.isItCase ? 'データがありません' : undefined}
        onEndReachedThreshold={0.06}
        renderItem={({ item }) => <CompanyRow data={item} onPress={() => model.onCompanyRowPress(item.id)} />}
      />
    )
  return model.isItCase ? (
    <PagingList
      key="cases"
      model={model.cases}
      nothing="データがありません"
      onEndReachedThreshold={0.06}
      renderItem={({ item }) => <ItCaseRow data={item} onPress={() => model.onToITPositionPress(item.id)} />}
    />
  ) : (
    <PagingList
      key="jobs"
      model={model.jobs}
      onEndReachedThreshold={0.06}
      renderItem={({ item }) => <EmployeePosition data={item} onPress={() => model.onPositionRowPress(item.id)} />}
    />
  )
})

/** Positions and companies of one prefecture by a word. */
export const SearchResume = screen({
  name: 'SearchResume',
  page: '検索',
  noted: 'cSearchResume',
  model: SearchResumeModel,
  draw: ({ model }: ViewProps & { params: { kind?: JobHuntKind } }) => {
    const { words, showHistory, isItCase } = model
    const hasWords = words.items.length > 0
    return (
      <View style={styles.page}>
        <Header model={model} />
        {isItCase && (showHistory || !hasWords) && (
          <Text style={styles.hint}>{i('検索条件 : 開発言語、DB、OS、Framework、APサーバ')}</Text>
        )}
        {showHistory && hasWords && (
          <SearchHistory
            title={isItCase ? i('検索履歴') : i('搜索历史')}
            words={words.items}
            onPress={word => model.onSearchPress(word, false)}
            onClear={model.onClearHisPress}
          />
        )}
        {!showHistory && hasWords && (
          <>
            <Tabs model={model} />
            <Results model={model} />
          </>
        )}
      </View>
    )
  },
})
