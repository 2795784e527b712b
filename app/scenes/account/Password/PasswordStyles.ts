import { StyleSheet } from 'react-native'

export const styles = StyleSheet.create({ mode: { alignSelf: 'flex-end', marginTop: 8 } })
