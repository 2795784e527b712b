import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

export const styles = StyleSheet.create({
  screen: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 25, backgroundColor: Color.white },
  title: { ...Font.font20, ...Font.fontBold, color: Color.textDark, textAlign: 'center', marginTop: 24 },
  text: { ...Font.font15, color: Color.text, textAlign: 'center', marginTop: 10 },
  button: { alignSelf: 'stretch', marginTop: 40 },
  market: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 52, marginTop: 40, paddingHorizontal: 22 },
  marketName: { ...Font.font17, color: Color.textDark },
})
