import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { Color, Font, fontScale } from '#/core/theme'

interface Props {
  data: readonly (string | undefined)[]
  /** Style of the wrapping line. */
  pointconStyle?: StyleProp<ViewStyle>
}

/** Small chips that cannot be pressed. */
export const WorksTag = ({ data, pointconStyle }: Props) => {
  const texts = data.filter(Boolean)
  return texts.length ? (
    <View style={[styles.line, pointconStyle]}>
      {texts.map((text, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two may say the same
        <Text key={index} style={styles.chip}>
          {text}
        </Text>
      ))}
    </View>
  ) : null
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    ...Font.font12,
    lineHeight: fontScale(22),
    paddingHorizontal: 8,
    borderRadius: 4,
    overflow: 'hidden',
    color: Color.textLight,
    backgroundColor: '#f6f6f5',
  },
})
