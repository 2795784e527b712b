import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

export const CompanySummaryStyles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  rest: { flex: 1 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 20 },
  texts: { flex: 1, gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center' },
  name: { ...Font.font18, ...Font.fontBold, color: Color.textDark, flexShrink: 1 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  factText: { ...Font.font13, color: Color.textLight },
  text: { ...Font.font14, color: Color.text },
  /** Extends to both edges of the screen. */
  album: { marginHorizontal: -20 },
  pictures: { gap: 10, paddingHorizontal: 20 },
  picture: { width: 200, height: 120, borderRadius: 8 },
  map: { width: '100%', height: 200 },
  site: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 30 },
  siteText: { ...Font.font14, color: Color.CRegister.blue, flex: 1, minWidth: 0 },
  strip: { ...Font.font16, ...Font.fontBold, color: Color.textDark },
})
