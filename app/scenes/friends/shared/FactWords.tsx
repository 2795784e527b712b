import { StyleSheet, Text, View } from 'react-native'
import { Color, Font } from '#/core/theme'
import type { Facts } from './facts'

/** Facts about a person, below the name. The dot before the first fact of a line is clipped. */
export const FactWords = ({ age, yearsInJapan, hometown }: Facts) => {
  const facts = [age, yearsInJapan, hometown].join('').split('·').filter(Boolean)
  if (!facts.length) return null
  return (
    <View style={styles.frame}>
      <View style={styles.facts}>
        {facts.map(fact => (
          <View key={fact} style={styles.fact}>
            <Text aria-hidden style={[styles.text, styles.dot]}>
              ·
            </Text>
            <Text style={styles.text}>{fact}</Text>
          </View>
        ))}
      </View>
    </View>
  )
}

const DOT = 11
const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', marginLeft: -DOT },
  fact: { flexDirection: 'row' },
  text: { ...Font.font13, color: Color.textGray },
  dot: { width: DOT, textAlign: 'center' },
})
