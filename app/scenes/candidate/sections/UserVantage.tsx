import { StyleSheet, Text } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { UserSection } from './UserSection'

/** A seeker's self-introduction. */
export const UserVantage = ({ vantage }: { vantage: string }) =>
  vantage ? (
    <UserSection title={i('个人优势')}>
      <Text style={styles.text}>{vantage}</Text>
    </UserSection>
  ) : null

const styles = StyleSheet.create({
  text: { ...Font.font14, color: Color.text },
})
