import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { KivoHeader } from '#/components/KivoHeader/KivoHeader'
import { Press } from '#/components/Press/Press'
import { i, nav } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

interface ActionProps {
  icon: IconName
  /** What it does, for those who hear the screen. */
  label: string
  onPress: () => void
  /** It has been done, as with a mark. */
  on?: boolean
}

/** One of the icons at the right of a detail's header. */
export const HeaderAction = ({ icon, label, onPress, on = false }: ActionProps) => (
  <Press style={styles.action} onPress={onPress} accessibilityLabel={i(label)} aria-selected={on}>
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

export const DetailHeader = ({ onBack = nav.cancel, words, children }: Props) => (
  <KivoHeader>
    <Press accessibilityLabel={i('返回')} onPress={onBack} style={styles.back}>
      <Icon name="back" size={24} color={Color.text} />
    </Press>
    <Text style={styles.words} numberOfLines={1}>
      {words}
    </Text>
    <View style={styles.actions}>{children}</View>
  </KivoHeader>
)

const styles = StyleSheet.create({
  back: { width: 44, height: 44, marginLeft: 8, alignItems: 'center', justifyContent: 'center' },
  words: { ...Font.font14, color: Color.textGray, flex: 1 },
  actions: { flexDirection: 'row', alignItems: 'center', paddingRight: 8 },
  action: { width: 42, height: 44, alignItems: 'center', justifyContent: 'center' },
})
