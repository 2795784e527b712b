import { memo } from 'react'
import { StyleSheet, View } from 'react-native'
import { Chip } from '#/components/Chip/Chip'
import { fittingSize } from '#/components/Chip/fittingSize'
import { usePageSize } from '#/core/theme'
import { SYSTEM } from '#/data/codes'
import type { CategoryItem } from '#contract'
import type { TagRuleSection } from './tagRule'

interface Props {
  tag: CategoryItem
  section: TagRuleSection
  on: boolean
  onPress: (tag: CategoryItem, section: TagRuleSection) => void
}

/** Horizontal margins and paddings around a chip's text. */
const PAGE = 32
const CHIP = 14

/** A selectable category. Custom entries are as wide as their text. */
export const CategoryChip = memo(({ tag, section, on, onPress }: Props) => {
  const { col, height, group } = section
  const { width } = usePageSize()
  const lines = col === 1 ? 1 : height ? 3 : 2
  const isOwn = (tag.custom || tag.createBy !== SYSTEM) && !height
  const share = `${100 / col}%` as const
  const text = group === 'TalentNationality' && tag.name ? `${tag.name} ${tag.value}` : tag.value
  return (
    <View style={[styles.cell, isOwn ? { minWidth: share, maxWidth: '100%' } : { width: share }]}>
      <Chip
        text={text}
        on={on}
        onPress={() => onPress(tag, section)}
        // Very long names use another line at the smallest size.
        lines={lines + 1}
        size={fittingSize(text, (width - PAGE) / col - CHIP, lines)}
        style={[styles.chip, height && styles.tall]}
      />
    </View>
  )
})

const styles = StyleSheet.create({
  cell: { paddingHorizontal: 4, paddingBottom: 8 },
  chip: { paddingHorizontal: 2 },
  tall: { minHeight: 50 },
})
