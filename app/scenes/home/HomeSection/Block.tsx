import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

interface Props {
  title: string
  /** Link to the full list: label beside the title, label below, and action. */
  more?: { text: string; below: string; onPress: () => void }
  children: ReactNode
}

export const Block = ({ title, more, children }: Props) => (
  <View style={styles.block}>
    <View style={styles.head}>
      <View style={styles.mark} />
      <Text numberOfLines={1} accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {more && (
        <Press accessibilityLabel={`${more.text} ${title}`} onPress={more.onPress} hitSlop={10} style={styles.more}>
          <Text style={styles.moreText}>{more.text}</Text>
          <Icon name="right" size={14} color={Color.textGray} />
        </Press>
      )}
    </View>
    {children}
    {more && (
      <Press accessibilityLabel={`${more.below} ${title}`} onPress={more.onPress} style={styles.below}>
        <Text style={styles.belowText}>{more.below}</Text>
        <Icon name="right" size={14} color={Color.primary} />
      </Press>
    )}
  </View>
)

const styles = StyleSheet.create({
  block: { paddingTop: 18 },
  head: { minHeight: 32, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
  mark: { width: 4, height: 16, marginRight: 8, borderRadius: 2, backgroundColor: Color.primary },
  title: { ...Font.font17, ...Font.fontBold, flex: 1, color: Color.textDark },
  more: { flexDirection: 'row', alignItems: 'center', gap: 1 },
  moreText: { ...Font.font13, color: Color.textGray },
  below: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 2 },
  belowText: { ...Font.font14, color: Color.primary },
})
