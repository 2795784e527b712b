import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { FormRow } from '#/components/FormRow/FormRow'
import { Icon } from '#/components/Icon/Icon'
import { PagingList } from '#/components/PagingList/PagingList'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import { OwnChoice, SearchFrame } from '../shared/SearchFrame'
import { ITCaseSearchConditionModel, type ITCaseSearchParams } from './ITCaseSearchConditionModel'

interface ViewProps {
  model: ITCaseSearchConditionModel
}

const Conditions = observer(({ model }: ViewProps) => (
  <ScrollView keyboardShouldPersistTaps="handled">
    <FormRow label={i('作業工程')} value={model.workProjectName} onPress={model.onToWorkProjectPress} />
    <FormRow label={i('日本語レベル')} value={model.japaneseName} onPress={model.onJapanesePress} />
    <FormRow label={i('IT経験年数')} value={model.devExperienceName} onPress={model.onExperiencePress} />
    <FormRow label={i('年齢')} value={model.getAgeName} onPress={model.onAgePress} />
    <FormRow label={i('性别')} value={model.sexName} onPress={model.onSexPress} />
  </ScrollView>
))

const Cases = observer(({ model }: ViewProps) => (
  <PagingList
    model={model.positions}
    nothing="該当する案件はありません"
    renderItem={({ item }) => (
      <OwnChoice name={item.caseName} isChosen={model.position?.id === item.id} onPress={() => (model.position = item)}>
        <View style={styles.languages}>
          <Icon name="skill" size={15} color={Color.textGray} />
          <Text numberOfLines={1} style={styles.text}>
            {item.devLanguageName}
          </Text>
        </View>
      </OwnChoice>
    )}
  />
))

export const searchedWords = '開発言語、DB、OS、Framework、APサーバ'

/** Conditions of a search for engineers. */
export const ITCaseSearchCondition = screen({
  name: 'ITCaseSearchCondition',
  page: 'IT案件候选人搜索',
  model: ITCaseSearchConditionModel,
  draw: ({ model }: ViewProps & { params: ITCaseSearchParams }) => (
    <SearchFrame
      model={model}
      placeholder={searchedWords}
      filterText={i('条件で検索')}
      positionText={i('案件内容で検索')}
      searchText={i('今すぐ検索')}
      disabled={model.searchNumber <= 0}
    >
      {model.kind === 'filter' ? <Conditions model={model} /> : <Cases model={model} />}
    </SearchFrame>
  ),
})

const styles = StyleSheet.create({
  languages: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { ...Font.font12, flexShrink: 1, color: Color.textGray },
})
