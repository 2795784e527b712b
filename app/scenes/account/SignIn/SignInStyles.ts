import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

export const styles = StyleSheet.create({
  password: { alignSelf: 'flex-end', marginTop: 8 },
  wechat: { alignItems: 'center', gap: 16, marginTop: 24, marginBottom: 24 },
  words: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  dash: { width: 32, height: 1, backgroundColor: Color.line },
  text: { ...Font.font14, color: Color.textGray },
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#07c160',
  },
})
