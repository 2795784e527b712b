import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native'
import { JobhuntDividerVerticalLine } from './JobhuntDividerVerticalLine'

interface Props {
  facts: readonly string[]
  /** On either side of the line between two facts. */
  room?: number
  /** Of the lines. */
  color?: string
  style?: StyleProp<TextStyle>
}

/** Short texts side by side, parted by lines. The line before the first text of each row lies outside and is cut off. */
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
