import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Styles } from '#/core/theme'
import { BackArrow } from './BackArrow'
import { KivoHeader } from './KivoHeader'

interface Props {
  /** Shown as it is given. */
  title?: string
  /** In place of the screen's own way out; null: there is no way back. */
  onBack?: (() => void) | null
  /** The way back is there, and not pointed out: the person came to fill something in. */
  hidesBack?: boolean
  /** The screen's own actions. */
  right?: ReactNode
  /** Lies over the page, without a ground of its own. */
  clear?: boolean
}

/** The header that most screens have: a way back, a title in the middle, actions on the right. */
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
