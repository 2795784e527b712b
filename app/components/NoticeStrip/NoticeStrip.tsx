import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { translateForScreen } from '#/core/router/translateForScreen'
import { Color, Font } from '#/core/theme'

/** Notice at the top of a screen; `onClose` adds a close button. */
export const NoticeStrip = ({ onClose, children }: { onClose?: () => void; children: ReactNode }) => (
  <View style={styles.bar}>
    <Icon name="idea" size={18} color={Color.orange} />
    <Text style={styles.text}>{children}</Text>
    {onClose && (
      <Press accessibilityLabel={translateForScreen('关闭')} onPress={onClose} hitSlop={12}>
        <Icon name="close" size={16} color={Color.orange} />
      </Press>
    )}
  </View>
)

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 15,
    paddingVertical: 8,
    backgroundColor: Color.orangeLight,
  },
  text: { ...Font.font12, flex: 1, color: Color.orange },
})
