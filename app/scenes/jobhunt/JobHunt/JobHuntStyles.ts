import { StyleSheet } from 'react-native'
import { Color } from '#/core/theme'

export const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  header: { backgroundColor: Color.primary, paddingLeft: 8 },
  search: { width: 48, alignItems: 'center' },
  magnifier: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
})
