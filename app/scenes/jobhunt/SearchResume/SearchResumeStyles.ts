import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

export const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  city: { height: 44, maxWidth: 96, flexDirection: 'row', alignItems: 'center', gap: 2, paddingLeft: 16 },
  cityName: { ...Font.font14, flexShrink: 1, color: Color.textDark },
  divider: { width: 1, height: 18, marginHorizontal: 10, backgroundColor: Color.line },
  field: { flex: 1, height: 34 },
  cancel: { height: 44, justifyContent: 'center', paddingHorizontal: 14 },
  cancelText: { ...Font.font15, color: Color.textLight },
  hint: { ...Font.font12, paddingHorizontal: 16, paddingTop: 10, color: Color.textGray },
  tabs: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth, borderColor: Color.line },
  tab: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center' },
  tabText: { ...Font.font15, color: Color.textGray },
  active: { ...Font.fontBold, color: Color.primary },
})
