import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Styles } from '#/core/theme'
import { BackArrow } from './BackArrow'
import { KivoHeader } from './KivoHeader'

interface Props {
  /** Shown without translation. */
  title?: string
  /** Replaces the back button's default, which asks the screen's leave guard; null: no back button. */
  onBack?: (() => void) | null
  /** Hides the icon of the back button, for screens that should be filled in first. */
  hidesBack?: boolean
  /** Actions at the right. */
  right?: ReactNode
  /** Transparent, above the page. */
  clear?: boolean
}

/** Default header: back button, centred title, actions at the right. */
export const ScreenHeader = ({ title, onBack, hidesBack = false, right, clear = false }: Props) => (
  <KivoHeader style={[Styles.header.content, clear && styles.clear]}>
    <View style={styles.side}>{onBack !== null && <BackArrow onPress={onBack} hidden={hidesBack} />}</View>
    <Text
      style={[Styles.header.title, styles.title]}
      numberOfLines={1}
      accessibilityRole={title ? 'header' : undefined}
    >
      {title}
    </Text>
    <View style={[styles.side, styles.right]}>{right}</View>
  </KivoHeader>
)

const styles = StyleSheet.create({
  clear: { backgroundColor: 'transparent', borderBottomWidth: 0 },
  side: { minWidth: 72, flexDirection: 'row', alignItems: 'center' },
  right: { justifyContent: 'flex-end', paddingRight: 15 },
  title: { flex: 1, textAlign: 'center' },
})
