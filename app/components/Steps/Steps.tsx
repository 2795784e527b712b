import { StyleSheet, Text, View } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

/** Progress indicator for a few steps. */
export const Steps = ({ texts, done }: { texts: readonly string[]; done: number }) => (
  <View style={styles.steps}>
    {texts.map((text, index) => (
      <View key={text} style={styles.step}>
        <View style={[styles.bar, index < done && styles.done]} />
        <Text style={[styles.text, index < done && styles.doneText]}>{i(text)}</Text>
      </View>
    ))}
  </View>
)

const styles = StyleSheet.create({
  steps: { flexDirection: 'row', gap: 8, paddingHorizontal: 20, paddingTop: 16 },
  step: { flex: 1, gap: 6 },
  bar: { height: 4, borderRadius: 2, backgroundColor: Color.line },
  done: { backgroundColor: Color.primary },
  text: { ...Font.font13, textAlign: 'center', color: Color.textGray },
  doneText: { color: Color.primary },
})
