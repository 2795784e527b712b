import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native'
import { Press } from '#/components/Press/Press'
import { Color, fontScaleV2 } from '#/core/theme'

interface Props {
  text: string
  /** True if selected. */
  on: boolean
  onPress: () => void
  /** Maximum number of lines. */
  lines?: number
  /** Font size. */
  size?: number
  style?: StyleProp<ViewStyle>
}

/** A selectable option among several. */
export const Chip = ({ text, on, onPress, lines = 1, size = 14, style }: Props) => (
  <Press isFinal aria-selected={on} onPress={onPress} style={[styles.chip, on && styles.on, style]}>
    <Text numberOfLines={lines} style={[styles.text, fontScaleV2(size), on && styles.onText]}>
      {text}
    </Text>
  </Press>
)

const styles = StyleSheet.create({
  chip: {
    minHeight: 40,
    paddingHorizontal: 6,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Color.disabled,
    backgroundColor: Color.disabled,
    alignItems: 'center',
    justifyContent: 'center',
  },
  on: { borderColor: Color.primary, backgroundColor: Color.primaryLight },
  text: { textAlign: 'center', color: Color.textDark },
  onText: { color: Color.primary },
})
