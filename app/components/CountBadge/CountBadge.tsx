import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

interface Props {
  count?: number
  /** Text for more than 99. */
  many?: string
  style?: StyleProp<ViewStyle>
}

/** Number of unread items, white on red; hidden at 0. */
export const CountBadge = ({ count = 0, many = '99', style }: Props) =>
  count > 0 ? (
    <View role="img" aria-label={`${count}${i('条未读')}`} style={[styles.badge, style]}>
      <Text style={styles.count}>{count > 99 ? many : count}</Text>
    </View>
  ) : null

const styles = StyleSheet.create({
  badge: {
    minWidth: 18,
    height: 18,
    paddingHorizontal: 5,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'red',
  },
  count: { ...Font.font11, color: Color.white },
})
