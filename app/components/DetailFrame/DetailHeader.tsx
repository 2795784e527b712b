import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { BackArrow } from '#/components/KivoHeader/BackArrow'
import { KivoHeader } from '#/components/KivoHeader/KivoHeader'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

interface ActionProps {
  icon: IconName
  /** Label for screen readers. */
  label: string
  onPress: () => void
  /** True if active, such as a favourite. */
  on?: boolean
  /** Keeps its place while it cannot be pressed. */
  disabled?: boolean
}

/** An icon button at the right of a page's header. */
export const HeaderAction = ({ icon, label, onPress, on = false, disabled }: ActionProps) => (
  <Press
    style={[styles.action, disabled && styles.early]}
    disabled={disabled}
    onPress={onPress}
    accessibilityLabel={i(label)}
    aria-selected={on}
  >
    <Icon name={icon} size={22} filled={on} color={on ? Color.primary : Color.text} />
  </Press>
)

interface Props {
  onBack?: () => void
  /** Text beside the back arrow. */
  words?: string
  /** Mostly `HeaderAction`. */
  children?: ReactNode
}

export const DetailHeader = ({ onBack, words, children }: Props) => (
  <KivoHeader>
    <BackArrow onPress={onBack} />
    <Text style={styles.words} numberOfLines={1}>
      {words}
    </Text>
    <View style={styles.actions}>{children}</View>
  </KivoHeader>
)

const styles = StyleSheet.create({
  words: { ...Font.font14, color: Color.textGray, flex: 1 },
  actions: { flexDirection: 'row', alignItems: 'center', paddingRight: 8 },
  action: { width: 42, height: 44, alignItems: 'center', justifyContent: 'center' },
  early: { opacity: 0.3 },
})
