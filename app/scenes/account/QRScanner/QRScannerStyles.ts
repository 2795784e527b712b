import { StyleSheet } from 'react-native'
import { Color, Font } from '#/core/theme'

const side = 200
/** Border width that darkens everything around the frame. */
const shade = 1000
const corner = { position: 'absolute', width: 26, height: 26, borderColor: 'white' } as const

export const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'black' },
  over: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  shade: {
    position: 'absolute',
    width: side + 2 * shade,
    height: side + 2 * shade,
    borderWidth: shade,
    borderColor: Color.mask,
  },
  marker: { width: side, height: side },
  topLeft: { ...corner, top: 0, left: 0, borderTopWidth: 3, borderLeftWidth: 3 },
  topRight: { ...corner, top: 0, right: 0, borderTopWidth: 3, borderRightWidth: 3 },
  bottomLeft: { ...corner, bottom: 0, left: 0, borderBottomWidth: 3, borderLeftWidth: 3 },
  bottomRight: { ...corner, bottom: 0, right: 0, borderBottomWidth: 3, borderRightWidth: 3 },
  close: { position: 'absolute', left: 12, width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  hint: { ...Font.font14, position: 'absolute', left: 20, right: 20, color: 'white', textAlign: 'center' },
})
