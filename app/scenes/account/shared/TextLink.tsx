import { Pressable, StyleSheet, Text, type ViewStyle } from 'react-native'
import { Color, Font } from '#/core/theme'

export const TextLink = ({ text, onPress, style }: { text: string; onPress: () => void; style?: ViewStyle }) => (
  <Pressable
    accessibilityRole="link"
    onPress={onPress}
    style={({ pressed }) => [styles.link, pressed && styles.pressed, style]}
  >
    <Text style={styles.text}>{text}</Text>
  </Pressable>
)

const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center' },
  pressed: { opacity: 0.5 },
  text: { ...Font.font15, color: Color.primary },
})
