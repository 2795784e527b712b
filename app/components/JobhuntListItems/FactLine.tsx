import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native'
import { JobhuntDividerVerticalLine } from './JobhuntDividerVerticalLine'

interface Props {
  facts: readonly string[]
  /** Space on either side of a divider. */
  room?: number
  /** Colour of the dividers. */
  color?: string
  style?: StyleProp<TextStyle>
}

/** Short texts side by side with dividers. The divider before the first text of a row is clipped. */
export const FactLine = ({ facts, room = 10, color, style }: Props) => (
  <View style={styles.frame}>
    <View style={[styles.facts, { marginLeft: -1 - 2 * room }]}>
      {facts.map((fact, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two facts may read alike
        <View key={index} style={styles.fact}>
          <JobhuntDividerVerticalLine room={room} color={color} />
          <Text style={style}>{fact}</Text>
        </View>
      ))}
    </View>
  </View>
)

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  facts: { flexDirection: 'row', flexWrap: 'wrap' },
  fact: { flexDirection: 'row', alignItems: 'center' },
})
