import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { Font } from '#/core/theme'

interface Props {
  text?: string
  /** "2": smaller and darker. */
  textType?: string
  cusStyle?: StyleProp<ViewStyle>
}

/** A small grey label on a position's card; hidden without a text. */
export const ChatTagComponent = ({ text, textType, cusStyle }: Props) =>
  text ? (
    <View style={[styles.box, cusStyle]}>
      <Text style={textType === '2' ? styles.dark : styles.text} numberOfLines={1}>
        {text}
      </Text>
    </View>
  ) : null

const styles = StyleSheet.create({
  box: {
    backgroundColor: '#F6F6F6',
    borderRadius: 2,
    paddingHorizontal: 8,
    paddingVertical: 2,
    marginRight: 6,
    maxWidth: '100%',
  },
  text: { ...Font.font13, color: '#808080' },
  dark: { ...Font.font12, color: '#434343' },
})
