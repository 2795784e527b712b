import { StyleSheet } from 'react-native'

export const styles = StyleSheet.create({
  signIn: { alignSelf: 'flex-end', marginTop: 8 },
  terms: { flexDirection: 'row', justifyContent: 'center', gap: 8, marginTop: 'auto', paddingTop: 24 },
})
