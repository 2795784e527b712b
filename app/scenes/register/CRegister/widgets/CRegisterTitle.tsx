import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, Font, fontScale, fontScaleV2 } from '#/core/theme'

interface Props {
  /** Chinese source text. */
  content: string
  type?: keyof typeof styles
  style?: StyleProp<TextStyle>
}

const headings: (keyof typeof styles)[] = ['first', 'firstBold', 'second']

export const CRegisterTitle = ({ content, type = 'content', style }: Props) => (
  <Text accessibilityRole={headings.includes(type) ? 'header' : undefined} style={[styles[type], style]}>
    {i(content)}
  </Text>
)

const styles = StyleSheet.create({
  first: { ...Font.font17, color: Color.CRegister.text },
  firstBold: { ...Font.font19, ...Font.fontBold, color: Color.CRegister.text },
  second: { ...Font.font18, lineHeight: fontScale(25.5), color: Color.CRegister.text },
  content: { ...fontScaleV2(12), lineHeight: fontScale(18), color: Color.textGray },
  contentText: { ...fontScaleV2(12), lineHeight: fontScale(18), color: Color.CRegister.text },
})
