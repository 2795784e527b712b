import { StyleSheet, Text } from 'react-native'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

/** An action in a header, in words. */
export const HeaderText = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Press onPress={onPress} style={styles.press}>
    <Text style={styles.text}>{text}</Text>
  </Press>
)

const styles = StyleSheet.create({
  press: { minHeight: 44, minWidth: 44, justifyContent: 'center', alignItems: 'flex-end' },
  text: { ...Font.font16, color: Color.primary },
})
