import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

export const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  title: { ...Font.font22, ...Font.fontBold, color: Color.textDark, textAlign: 'center', marginTop: 8 },
  choices: { flexGrow: 1 },
  choice: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 14, paddingVertical: 6 },
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    alignItems: 'center',
    paddingHorizontal: 15,
    paddingBottom: 12,
  },
  licence: { minHeight: 44, justifyContent: 'center' },
  pressed: { opacity: 0.5 },
  small: { ...Font.font11, color: Color.textGray },
})
