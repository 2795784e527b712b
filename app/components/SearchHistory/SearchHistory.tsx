import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

interface Props {
  title: string
  words: readonly string[]
  onPress: (word: string) => void
  onClear: () => void
}

/** Recent search words; a press searches again. */
export const SearchHistory = ({ title, words, onPress, onClear }: Props) => (
  <View style={styles.section}>
    <View style={styles.line}>
      <Text style={styles.title}>{title}</Text>
      <Press accessibilityLabel={i('清除')} hitSlop={10} onPress={onClear}>
        <Icon name="delete" size={18} color={Color.textGray} />
      </Press>
    </View>
    <View style={styles.chips}>
      {words.map(word => (
        <Press key={word} onPress={() => onPress(word)} style={styles.chip}>
          <Text numberOfLines={1} style={styles.text}>
            {word}
          </Text>
        </Press>
      ))}
    </View>
  </View>
)

const styles = StyleSheet.create({
  section: { padding: 16, gap: 12 },
  line: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  title: { ...Font.font15, ...Font.fontBold, color: Color.textDark },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  chip: {
    maxWidth: '100%',
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 4,
    backgroundColor: Color.lineDark,
  },
  text: { ...Font.font14, color: Color.textLight },
})
