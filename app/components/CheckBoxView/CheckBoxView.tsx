import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font, fontScale, fontScaleV2 } from '#/core/theme'

interface Props {
  checked: boolean
  onPress: () => void
  disabled?: boolean
  /** Larger style, for an option of its own instead of small print. */
  isLarge?: boolean
  /** The sentence, with a highlighted part. */
  preText?: string
  tipText?: string
  sufText?: string
  /** Called for a press on the highlighted part. Without it the whole sentence toggles the box. */
  tipTextPress?: () => void
}

/** A checkbox with a sentence. */
export const CheckBoxView = ({ checked, onPress, disabled, isLarge, tipTextPress, ...texts }: Props) => {
  const { preText = '', tipText = '', sufText = '' } = texts
  const sentence = i(preText) + i(tipText) + i(sufText)
  const text = (
    <Text style={[styles.text, isLarge && styles.large]}>
      {i(preText)}
      <Text accessibilityRole={tipTextPress && 'link'} suppressHighlighting onPress={tipTextPress} style={styles.tip}>
        {i(tipText)}
      </Text>
      {i(sufText)}
    </Text>
  )
  return (
    <View style={[styles.row, disabled && styles.disabled]}>
      <Press
        accessibilityRole="checkbox"
        accessibilityLabel={sentence}
        aria-checked={checked}
        disabled={disabled}
        hitSlop={10}
        onPress={onPress}
        style={[styles.box, !tipTextPress && styles.whole]}
      >
        <Icon name="checkbox" filled={checked} size={18} color={checked ? Color.primary : Color.textGray} />
        {!tipTextPress && text}
      </Press>
      {tipTextPress && text}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  disabled: { opacity: 0.5 },
  box: { flexDirection: 'row', gap: 6 },
  whole: { flexShrink: 1 },
  text: { ...fontScaleV2(12), lineHeight: fontScale(18), flexShrink: 1, color: Color.textGray },
  large: { ...Font.font14, lineHeight: fontScale(20), color: Color.text },
  tip: { color: Color.primary },
})
