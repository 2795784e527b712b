import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

export const ITPositionStyles = StyleSheet.create({
  name: { ...Font.font20, ...Font.fontBold, color: Color.textDark, paddingHorizontal: 20, paddingVertical: 12 },
  checks: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 8, paddingHorizontal: 20, paddingTop: 16 },
  check: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  checkText: { ...Font.font13, color: Color.textDark, flexShrink: 1 },
  third: { flex: 1 },
  twoThirds: { flex: 2 },
})
