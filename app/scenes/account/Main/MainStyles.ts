import { Dimensions, StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

const { width, height } = Dimensions.get('window')

/** Both pictures, their buttons and the words around them fit on the smallest phones too. */
export const pictureWidth = Math.round(Math.min(width * 0.56, height * 0.26))

export const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  title: { ...Font.font22, ...Font.fontBold, color: Color.textDark, textAlign: 'center', marginTop: 8 },
  choice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 14 },
  button: { width: Math.round(width / 1.5) },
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
