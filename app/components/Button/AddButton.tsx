import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

/** A button that adds an entry, as wide as its surroundings. */
export const AddButton = ({
  text,
  onPress,
  style,
}: {
  text: string
  onPress: () => void
  style?: StyleProp<ViewStyle>
}) => (
  <Press onPress={onPress} style={[styles.button, style]}>
    <Icon name="add" size={18} color={Color.primary} />
    <Text style={styles.text}>{text}</Text>
  </Press>
)

const styles = StyleSheet.create({
  button: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Color.primary,
  },
  text: { ...Font.font15, color: Color.primary },
})
