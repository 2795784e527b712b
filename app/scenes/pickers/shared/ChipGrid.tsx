import { memo } from 'react'
import { StyleSheet, View } from 'react-native'
import { Chip } from '#/components/Chip/Chip'

interface Props {
  entries: readonly { code: string; name: string }[]
  chosen: string
  onPress: (code: string) => void
}

/** Grid of places with as many columns as fit. */
export const ChipGrid = memo(({ entries, chosen, onPress }: Props) => (
  <View style={styles.grid}>
    {entries.map(({ code, name }) => (
      <Chip key={code} text={name} on={code === chosen} onPress={() => onPress(code)} style={styles.chip} />
    ))}
  </View>
))

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: { maxWidth: '100%', paddingHorizontal: 12 },
})
