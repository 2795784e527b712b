import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { BottomBar } from '#/components/DetailFrame/BottomBar'
import { FormRow } from '#/components/FormRow/FormRow'
import { Icon } from '#/components/Icon/Icon'
import { KindTabs } from '#/components/KindTabs/KindTabs'
import { KivoHeader } from '#/components/KivoHeader/KivoHeader'
import { PagingList } from '#/components/PagingList/PagingList'
import { Press } from '#/components/Press/Press'
import { SearchField } from '#/components/SearchField/SearchField'
import { i, nav } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { CodeDictionary } from '#/data/CodeDictionary'
import { SearchConditionModel, type SearchKind } from './SearchConditionModel'

interface ViewProps {
  model: SearchConditionModel
}

const Conditions = observer(({ model }: ViewProps) => {
  const { data, pageKind } = model
  const any = i('不限')
  const isFullTime = pageKind === 'employee'
  const [experience, salary] = [CodeDictionary['1010'].text(data.experience), CodeDictionary['2001'].text(data.salary)]
  return (
    <ScrollView>
      <FormRow label={i('职位类型')} value={model.positionName} onPress={model.onToPositionPress} />
      <FormRow label={i('语言要求')} value={model.language} onPress={model.onLanguagePress} />
      {isFullTime && (
        <>
          <FormRow
            label={i('经验要求')}
            value={data.experience === '0000' ? any : experience}
            onPress={model.onExperiencePress}
          />
          <FormRow label={i('期望薪资')} value={data.salary === '0000' ? any : salary} onPress={model.onSalaryPress} />
        </>
      )}
      <FormRow label={i('工作城市')} value={model.cityName} onPress={model.onShowCity} />
      <FormRow label="年齢" value={model.age} onPress={model.onAgePress} />
      <FormRow label={i('求职状态')} value={model.status} onPress={model.onStatusPress} />
      <FormRow label={i('性别')} value={model.sex} onPress={model.onSexPress} />
    </ScrollView>
  )
})

const Positions = observer(({ model }: ViewProps) => (
  <PagingList
    model={model.positions}
    renderItem={({ item }) => {
      const isChosen = model.position?._id === item.id
      return (
        <Press
          accessibilityRole="radio"
          aria-checked={isChosen}
          onPress={() => (model.position = item.position)}
          style={styles.position}
        >
          <View style={styles.words}>
            <Text numberOfLines={1} style={styles.name}>
              {item.name}
            </Text>
            <Text numberOfLines={2} style={styles.more}>
              {item.moreInfo}
            </Text>
          </View>
          <Icon name="radio" filled={isChosen} size={21} color={isChosen ? Color.primary : Color.textGray} />
        </Press>
      )
    }}
  />
))

/** What a recruiter looks for in seekers, before the search begins. */
export const SearchCondition = screen({
  name: 'SearchCondition',
  page: '搜索条件',
  model: SearchConditionModel,
  draw: ({ model }: ViewProps & { params: { kind: SearchKind } }) => (
    <View style={styles.page}>
      <KivoHeader>
        <SearchField
          value={model.searchContent}
          placeholder={i('公司、技能标签、个人优势')}
          onChangeText={text => (model.searchContent = text)}
          onSearch={model.onSearch}
          style={styles.field}
        />
        <Press onPress={nav.cancel} style={styles.cancel}>
          <Text style={styles.cancelText}>{i('取消')}</Text>
        </Press>
      </KivoHeader>
      <View style={styles.tabs}>
        <KindTabs
          data={[
            { key: 'filter', value: i('按条件搜索') },
            { key: 'position', value: i('按发布职位搜索') },
          ]}
          active={model.kind}
          onPress={kind => (model.kind = kind)}
        />
      </View>
      <View style={styles.body}>
        {model.kind === 'filter' ? <Conditions model={model} /> : <Positions model={model} />}
      </View>
      <BottomBar>
        <Button text={i('立即搜索')} onPress={model.onSearch} style={styles.search} />
      </BottomBar>
    </View>
  ),
})

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  field: { flex: 1, height: 34, marginLeft: 16 },
  cancel: { height: 44, justifyContent: 'center', paddingHorizontal: 14 },
  cancelText: { ...Font.font15, color: Color.textLight },
  tabs: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth, borderColor: Color.line },
  body: { flex: 1 },
  search: { flex: 1 },
  position: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  words: { flex: 1, gap: 2 },
  name: { ...Font.font15, color: Color.textDark },
  more: { ...Font.font12, color: Color.textGray },
})
