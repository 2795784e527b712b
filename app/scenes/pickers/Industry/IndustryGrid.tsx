import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { fittingSize } from '#/components/Chip/fittingSize'
import { Press } from '#/components/Press/Press'
import { Color, fontScaleV2, usePageSize } from '#/core/theme'
import { IndustryTable } from '#/data/IndustryTable'
import type { Industry } from '../scenes'
import { Mark } from '../shared/Mark'

interface Props {
  selected: readonly Industry[]
  onPress: (industry: Industry) => void
}

/** Margins of the page and width of the check mark. */
const PAGE = 40
const MARK = 32

export const IndustryGrid = observer(({ selected, onPress }: Props) => {
  const room = (usePageSize().width - PAGE) / 2 - MARK
  return (
    <View style={styles.grid}>
      {IndustryTable.all.map(industry => {
        const isOn = selected.includes(industry)
        return (
          <Press
            key={industry.key}
            accessibilityRole="checkbox"
            aria-checked={isOn}
            onPress={() => onPress(industry)}
            style={styles.cell}
          >
            <Mark round on={isOn} />
            <Text
              numberOfLines={2}
              style={[styles.name, fontScaleV2(fittingSize(industry.value, room, 2)), isOn && styles.on]}
            >
              {industry.value}
            </Text>
          </Press>
        )
      })}
    </View>
  )
})

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 20 },
  cell: { width: '50%', minHeight: 46, flexDirection: 'row', alignItems: 'center', gap: 6, paddingRight: 4 },
  name: { flex: 1, color: Color.textDark },
  on: { color: Color.primary },
})
