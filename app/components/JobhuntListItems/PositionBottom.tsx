import { StyleSheet, Text, View } from 'react-native'
import { Font } from '#/core/theme'

/** Last line of a position, with a text at each end. */
export const PositionBottom = ({ leftText = '', rightText = '' }: { leftText?: string; rightText?: string }) => (
  <View style={styles.line}>
    <Text numberOfLines={1} style={styles.left}>
      {leftText}
    </Text>
    <Text style={styles.right}>{rightText}</Text>
  </View>
)

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  left: { ...Font.font13, flex: 1, color: '#C4C4C4' },
  right: { ...Font.font13, color: '#949494' },
})
