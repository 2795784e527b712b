import { StyleSheet } from 'react-native'
import { Color } from '#/core/theme'

export const styles = StyleSheet.create({
  whole: { flex: 1, backgroundColor: Color.white },
  header: { position: 'absolute', top: 0, left: 0, right: 0 },
  pages: { height: '100%' },
  page: { height: '100%', paddingHorizontal: 25, paddingBottom: 90 },
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  enter: { borderRadius: 24 },
  dots: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 50,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 8,
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Color.textGray },
})
