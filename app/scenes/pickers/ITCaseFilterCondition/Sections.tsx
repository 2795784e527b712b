import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { useFittingSize } from '#/components/Chip/useFittingSize'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { TagAdd } from '#/components/TagComponents'
import { i } from '#/core/ServiceHub'
import { Color, Font, fontScaleV2, Styles } from '#/core/theme'
import { TextInput } from '#/platform/textInput'
import type { CategoryItem } from '#contract'
import { Mark } from '../shared/Mark'
import { CategoryChip } from './CategoryChip'
import { type ITCaseFilterConditionModel, isPhase, type Section } from './ITCaseFilterConditionModel'

interface Props {
  model: ITCaseFilterConditionModel
  section: Section
}

const Title = observer(({ model, section }: Props) => {
  const { title, group, showMore, show } = section
  const count = showMore ? model.selectList.filter(chosen => chosen.group === group).length : 0
  return (
    <Press disabled={!showMore} aria-expanded={show} onPress={() => model.onTogglePress(section)} style={styles.title}>
      <Text style={styles.titleText}>{title}</Text>
      {count > 0 && <Text style={styles.badge}>{count}</Text>}
      {showMore && <Icon name={show ? 'down' : 'right'} size={18} color={Color.textGray} />}
    </Press>
  )
})

const Chips = observer(({ model, section, tags }: Props & { tags: readonly CategoryItem[] }) => (
  <View style={[styles.chips, section.padding && styles.padded]}>
    {tags.map(tag => (
      <CategoryChip
        key={tag.categoryId}
        tag={tag}
        section={section}
        on={model.isChosen(tag) || tag === model.currentSelect}
        onPress={model.onPress}
      />
    ))}
  </View>
))

/** Exclusive work processes, one to a line. */
const Lines = observer(({ model, section, tags }: Props & { tags: readonly CategoryItem[] }) => (
  <View style={styles.lines}>
    {tags.map(tag => (
      <Press
        key={tag.categoryId}
        accessibilityRole="radio"
        aria-checked={model.isChosen(tag)}
        onPress={() => model.onPress(tag, section)}
        style={styles.line}
      >
        <Mark round on={model.isChosen(tag)} />
        <Text style={styles.lineText}>{tag.value}</Text>
      </Press>
    ))}
  </View>
))

const Score = observer(({ model }: Pick<Props, 'model'>) => {
  const { size, onLayout } = useFittingSize(model.scoreText ? '' : model.placeholder, 14)
  return model.currentSelect ? (
    <View style={styles.score}>
      <View style={styles.scoreField}>
        <TextInput
          value={model.scoreText}
          onChangeText={model.onScoreChange}
          onSubmitEditing={model.onSaveScorePress}
          placeholder={model.placeholder}
          accessibilityLabel={model.placeholder}
          placeholderTextColor={Color.textGray}
          keyboardType="numeric"
          maxLength={4}
          autoFocus
          onLayout={onLayout}
          style={[styles.scoreText, fontScaleV2(size)]}
        />
      </View>
      <Press onPress={model.onSaveScorePress} style={styles.scoreButton}>
        <Text style={styles.scoreButtonText}>{i('確定')}</Text>
      </Press>
    </View>
  ) : null
})

/** A group of categories in the layout of its picker. */
export const CategorySection = observer(({ model, section }: Props) => {
  const { tags, showTitle, show, showCustomBtn } = section
  const isProcess = model.type === 'workProject'
  return (
    <View style={styles.section}>
      {showTitle && <Title model={model} section={section} />}
      {show && <Chips model={model} section={section} tags={isProcess ? tags.filter(isPhase) : tags} />}
      {isProcess && <Lines model={model} section={section} tags={tags.filter(tag => !isPhase(tag))} />}
      {showCustomBtn && show && (
        <TagAdd
          text={i('自定義')}
          tagCount={1}
          onPress={() => model.onAddCustomPress(section)}
          viewStyle={styles.own}
        />
      )}
      {/* Expands below the last element, so that nothing moves. */}
      {model.type === 'englishQualification' && <Score model={model} />}
    </View>
  )
})

const styles = StyleSheet.create({
  section: { ...Styles.line, paddingHorizontal: 16, paddingVertical: 12 },
  title: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
  titleText: { ...Font.font15, ...Font.fontBold, flex: 1, color: Color.textDark },
  badge: {
    ...Font.font12,
    minWidth: 20,
    paddingHorizontal: 6,
    borderRadius: 9,
    overflow: 'hidden',
    textAlign: 'center',
    color: Color.white,
    backgroundColor: Color.primary,
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap' },
  padded: { paddingHorizontal: 10 },
  lines: { borderTopWidth: 8, borderColor: Color.lineDark, marginHorizontal: -16, marginTop: 4 },
  line: { ...Styles.line, minHeight: 46, flexDirection: 'row', alignItems: 'center', gap: 10, marginHorizontal: 20 },
  lineText: { ...Font.font14, flex: 1, color: Color.textDark },
  score: { flexDirection: 'row', gap: 8, paddingHorizontal: 4, paddingVertical: 6 },
  scoreField: {
    flex: 1,
    height: 40,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Color.primary,
  },
  scoreText: { flex: 1, minWidth: 0, padding: 0, color: Color.textDark, outlineWidth: 0 },
  scoreButton: {
    paddingHorizontal: 12,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Color.primary,
  },
  scoreButtonText: { ...Font.font14, color: Color.white },
  own: { alignItems: 'center', paddingVertical: 6 },
})
