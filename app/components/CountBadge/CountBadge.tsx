import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native'
import { Color, Font, fontScale } from '#/core/theme'

/** How much is unread, in white on red; nothing without a count. */
export const CountBadge = ({ count = 0, style }: { count?: number; style?: StyleProp<TextStyle> }) =>
  count > 0 ? <Text style={[styles.badge, style]}>{Math.min(count, 99)}</Text> : null

const styles = StyleSheet.create({
  badge: {
    ...Font.font11,
    lineHeight: fontScale(18),
    minWidth: 18,
    paddingHorizontal: 5,
    borderRadius: 9,
    overflow: 'hidden',
    textAlign: 'center',
    color: Color.white,
    backgroundColor: 'red',
  },
})
