import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { fraudNotice } from './fraudNotice'

/** Warns of fraud until it is closed. What it says has a way to the customer service in it. */
export const FraudBar = observer(({ children }: { children: ReactNode }) =>
  fraudNotice.isShown ? (
    <View style={styles.bar}>
      <Icon name="idea" size={18} color={Color.orange} />
      <Text style={styles.text}>{children}</Text>
      <Press accessibilityLabel={i('关闭')} onPress={fraudNotice.close} hitSlop={12}>
        <Icon name="close" size={16} color={Color.orange} />
      </Press>
    </View>
  ) : null,
)

export const FraudLink = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Text accessibilityRole="link" style={styles.link} onPress={onPress}>
    {text}
  </Text>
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
  link: { color: Color.primary },
})
