import { StyleSheet } from 'react-native'
import { Color, Font, fontScaleV2 } from '#/core/theme'

export const styles = StyleSheet.create({
  hint: { ...Font.font14, color: Color.textGray, marginTop: -8, marginBottom: 24 },
  target: { color: Color.textDark },
  boxes: { flexDirection: 'row', justifyContent: 'space-between', gap: 8, maxWidth: 340 },
  box: {
    ...fontScaleV2(26),
    width: 64,
    minWidth: 0,
    height: 64,
    flexShrink: 1,
    padding: 0,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: Color.line,
    backgroundColor: Color.lineDark,
    color: Color.textDark,
    textAlign: 'center',
    outlineWidth: 0,
  },
  active: { borderColor: Color.primary },
  whole: { ...fontScaleV2(26), ...StyleSheet.absoluteFill, opacity: 0 },
})
