import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

/** Button at the end of a horizontal strip, which scrolls under it. */
export const MoreButton = ({ text = '更多', onPress }: { text?: string; onPress?: () => void }) => (
  <View style={styles.over}>
    <Press onPress={onPress} hitSlop={8} style={styles.button}>
      <Icon name="add" size={16} color={Color.white} />
      <Text style={styles.text}>{text}</Text>
    </Press>
  </View>
)

const styles = StyleSheet.create({
  over: {
    justifyContent: 'center',
    paddingHorizontal: 10,
    backgroundColor: Color.white,
    boxShadow: '-6px 0 8px -4px rgba(0, 0, 0, 0.12)',
  },
  button: {
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingLeft: 6,
    paddingRight: 10,
    borderRadius: 4,
    backgroundColor: Color.primary,
  },
  text: { ...Font.font13, color: Color.white },
})
