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
  /** What it does, for screen readers. */
  label: string
  onPress: () => void
  /** It has been done, as with a mark. */
  on?: boolean
  /** It keeps its place until it can be pressed. */
  disabled?: boolean
}

/** One of the icons at the right of a detail's header. */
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
  /** Stands beside the way back. */
  words?: string
  /** Mostly some `HeaderAction`. */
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
