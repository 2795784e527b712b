import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, Text } from 'react-native'
import { FormRow } from '#/components/FormRow/FormRow'
import { PagingList } from '#/components/PagingList/PagingList'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { CodeDictionary } from '#/data/CodeDictionary'
import { OwnChoice, SearchFrame } from '../shared/SearchFrame'
import { SearchConditionModel, type SearchKind } from './SearchConditionModel'

interface ViewProps {
  model: SearchConditionModel
}

const Conditions = observer(({ model }: ViewProps) => {
  const { data, pageKind } = model
  const any = i('不限')
  const isFullTime = pageKind === 'employee'
  const experience = CodeDictionary['1010'].text(data.experience)
  const salary = CodeDictionary['2001'].text(data.salary)
  return (
    <ScrollView keyboardShouldPersistTaps="handled">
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
    renderItem={({ item }) => (
      <OwnChoice
        name={item.name}
        isChosen={model.position?._id === item.id}
        onPress={() => (model.position = item.position)}
      >
        <Text numberOfLines={2} style={styles.more}>
          {item.moreInfo}
        </Text>
      </OwnChoice>
    )}
  />
))

/** Conditions of a search for seekers. */
export const SearchCondition = screen({
  name: 'SearchCondition',
  page: '搜索条件',
  model: SearchConditionModel,
  draw: ({ model }: ViewProps & { params: { kind: SearchKind } }) => (
    <SearchFrame
      model={model}
      placeholder={i('公司、技能标签、个人优势')}
      filterText={i('按条件搜索')}
      positionText={i('按发布职位搜索')}
      searchText={i('立即搜索')}
    >
      {model.kind === 'filter' ? <Conditions model={model} /> : <Positions model={model} />}
    </SearchFrame>
  ),
})

const styles = StyleSheet.create({
  more: { ...Font.font12, color: Color.textGray },
})
