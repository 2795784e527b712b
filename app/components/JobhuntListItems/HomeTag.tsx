import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { Color, Font, Styles } from '#/core/theme'

interface Props {
  data?: readonly string[]
  style?: StyleProp<ViewStyle>
}

/** Facts of a position as chips. Each is a single text element, as lists contain very many. */
export const HomeTag = ({ data = [], style }: Props) => {
  const texts = data.filter(Boolean)
  if (!texts.length) return null
  return (
    <View style={[styles.chips, style]}>
      {texts.map((text, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a row that is used again keeps its chips and changes their words
        <Text key={index} style={styles.chip}>
          {text}
        </Text>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    ...Font.font12,
    ...Styles.font,
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: 2,
    overflow: 'hidden',
    color: Color.textLight,
    backgroundColor: Color.lineDark,
  },
})
