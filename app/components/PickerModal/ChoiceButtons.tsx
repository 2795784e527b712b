import { StyleSheet, Text, View } from 'react-native'
import type { ChoiceEntry, ChoiceKey } from '#/components/Picker/ChoiceEntry'
import { Press } from '#/components/Press/Press'
import { Color, Font, usePageSize } from '#/core/theme'

interface Props {
  data: readonly ChoiceEntry[]
  chosen: unknown
  onChange: (key: ChoiceKey) => void
}

/** Options as a row of buttons. */
export const ChoiceButtons = ({ data, chosen, onChange }: Props) => {
  const minWidth = usePageSize().width / 3 - 15
  return (
    <View accessibilityRole="radiogroup" style={styles.row}>
      {data.map(({ key, value }) => (
        <Press
          key={key}
          accessibilityRole="radio"
          aria-checked={key === chosen}
          onPress={() => onChange(key)}
          style={[styles.button, { minWidth }, key === chosen && styles.chosen]}
        >
          <Text style={styles.text}>{value}</Text>
        </Press>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 5, paddingTop: 30, paddingBottom: 60 },
  button: {
    height: 40,
    paddingHorizontal: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    borderWidth: 1,
    borderColor: Color.lineDark,
    backgroundColor: Color.lineDark,
  },
  chosen: { borderColor: Color.primary, backgroundColor: Color.primaryLight },
  text: { ...Font.font14, color: Color.textLight },
})
