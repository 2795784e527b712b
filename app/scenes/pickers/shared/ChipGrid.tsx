import { memo } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

interface Props {
  entries: readonly { code: string; name: string }[]
  chosen: string
  onPress: (code: string) => void
}

/** Places to press, as many to a line as there is room for. */
export const ChipGrid = memo(({ entries, chosen, onPress }: Props) => (
  <View style={styles.grid}>
    {entries.map(({ code, name }) => {
      const isOn = code === chosen
      return (
        <Press key={code} aria-selected={isOn} onPress={() => onPress(code)} style={[styles.chip, isOn && styles.on]}>
          <Text numberOfLines={1} style={[styles.text, isOn && styles.onText]}>
            {name}
          </Text>
        </Press>
      )
    })}
  </View>
))

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    maxWidth: '100%',
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 4,
    borderWidth: 1,
    borderColor: Color.disabled,
    backgroundColor: Color.disabled,
  },
  on: { borderColor: Color.primary, backgroundColor: Color.primaryLight },
  text: { ...Font.font13, color: Color.textDark },
  onText: { color: Color.primary },
})
