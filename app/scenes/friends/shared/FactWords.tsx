import { StyleSheet, Text, View } from 'react-native'
import { Color, Font } from '#/core/theme'
import type { Facts } from './facts'

/** What is known of a person, below the name. A fact that does not fit goes to the next line as a whole, without its dot. */
export const FactWords = ({ age, yearsInJapan, hometown }: Facts) => {
  const facts = [age, yearsInJapan, hometown].join('').match(/[^·]+·?/g) ?? []
  if (!facts.length) return null
  return (
    <View style={styles.facts}>
      {facts.map(fact => (
        <Text key={fact} style={styles.fact}>
          {fact}
        </Text>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap' },
  fact: { ...Font.font13, color: Color.textGray },
})
