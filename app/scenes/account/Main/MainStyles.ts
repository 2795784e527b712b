import { Dimensions, StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

const { width } = Dimensions.get('window')

export const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  title: { ...Font.font22, ...Font.fontBold, color: Color.textDark, textAlign: 'center', marginTop: 8 },
  choice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 14 },
  button: { width: Math.round(width / 1.5) },
  footer: { ...Font.font11, color: Color.textGray, textAlign: 'center', paddingHorizontal: 15, paddingVertical: 24 },

  mask: { flex: 1, backgroundColor: Color.mask, alignItems: 'center', justifyContent: 'center' },
  card: { width: '80%', maxHeight: '80%', backgroundColor: Color.white, borderRadius: 8, overflow: 'hidden' },
  terms: { padding: 20, gap: 12 },
  cardTitle: { ...Font.font17, ...Font.fontBold, color: Color.textDark, textAlign: 'center' },
  cardText: { ...Font.font14, color: Color.text },
  link: { color: Color.primary },
  answers: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: Color.line },
  answer: { flex: 1, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  second: { borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: Color.line },
  no: { ...Font.font15, color: Color.textGray },
  yes: { ...Font.font15, color: Color.primary },
})
