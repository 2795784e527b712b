import { memo } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'
import type { CategoryItem } from '#contract'
import type { TagRuleSection } from './tagRule'

interface Props {
  tag: CategoryItem
  section: TagRuleSection
  on: boolean
  onPress: (tag: CategoryItem, section: TagRuleSection) => void
}

const SYSTEM = '000000000000000000000001'

/** In Latin letters, of which a Chinese one takes two. */
const widthOf = (text: string) => text.length + text.replace(/[\x20-\x7e]/g, '').length

/** An entry to choose. One that a person has typed takes the room that its text needs. */
export const Chip = memo(({ tag, section, on, onPress }: Props) => {
  const { col, height, group } = section
  const isOwn = (tag.custom || tag.createBy !== SYSTEM) && !height
  const share = `${100 / col}%` as const
  const text = group === 'TalentNationality' && tag.name ? `${tag.name} ${tag.value}` : tag.value
  return (
    <View style={[styles.cell, isOwn ? { minWidth: share, maxWidth: '100%' } : { width: share }]}>
      <Press
        aria-selected={on}
        onPress={() => onPress(tag, section)}
        style={[styles.chip, height && styles.tall, on && styles.on]}
      >
        <Text
          numberOfLines={col === 1 ? 1 : height ? 3 : 2}
          adjustsFontSizeToFit={col === 1 || Boolean(height)}
          style={[styles.text, widthOf(text) > 44 / col && styles.small, on && styles.onText]}
        >
          {text}
        </Text>
      </Press>
    </View>
  )
})

const styles = StyleSheet.create({
  cell: { paddingHorizontal: 4, paddingBottom: 8 },
  chip: {
    minHeight: 40,
    paddingHorizontal: 6,
    paddingVertical: 3,
    borderRadius: 4,
    borderWidth: 1,
    borderColor: Color.disabled,
    backgroundColor: Color.disabled,
    alignItems: 'center',
    justifyContent: 'center',
  },
  tall: { minHeight: 50 },
  on: { borderColor: Color.primary, backgroundColor: Color.primaryLight },
  text: { ...Font.font13, textAlign: 'center', color: Color.textDark },
  small: { ...Font.font11 },
  onText: { color: Color.primary },
})
