import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

export const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  entry: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 25,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  selected: { backgroundColor: `${Color.primary}1a` },
  pressed: { backgroundColor: Color.lineDark },
  code: { ...Font.font16, width: 80, color: Color.textGray },
  name: { ...Font.font16, flex: 1, color: Color.textDark },
})
