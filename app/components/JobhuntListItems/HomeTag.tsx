import { StyleSheet, Text, View } from 'react-native'
import { Color, Font, Styles } from '#/core/theme'

interface Props {
  data?: readonly string[]
  /** Keeps the chips of one row apart from another's. */
  pagekey?: string
}

/** The small facts about a position, as chips. */
export const HomeTag = ({ data = [], pagekey = '' }: Props) => {
  const texts = data.filter(Boolean)
  if (!texts.length) return null
  return (
    <View style={styles.chips}>
      {texts.map(text => (
        <View key={pagekey + text} style={styles.chip}>
          <Text style={styles.text}>{text}</Text>
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: { paddingHorizontal: 7, paddingVertical: 2, borderRadius: 2, backgroundColor: Color.lineDark },
  text: { ...Font.font12, ...Styles.font, color: Color.textLight },
})
