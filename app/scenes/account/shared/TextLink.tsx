import { StyleSheet, Text, type ViewStyle } from 'react-native'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

export const TextLink = ({ text, onPress, style }: { text: string; onPress: () => void; style?: ViewStyle }) => (
  <Press accessibilityRole="link" onPress={onPress} style={[styles.link, style]}>
    <Text style={styles.text}>{text}</Text>
  </Press>
)

const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center' },
  text: { ...Font.font15, color: Color.primary },
})
