import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { Color, Styles } from '#/core/theme'
import { os } from '#/platform/os'

/** The bar at the lower end of a screen, for its buttons side by side. */
const Foot = ({ children }: { children: ReactNode }) => {
  const { bottom } = useSafeAreaInsets()
  return (
    <View style={[Styles.btn.btnContent, styles.foot, os === 'ios' && { paddingBottom: Math.max(bottom, 10) }]}>
      {children}
    </View>
  )
}

/** A screen as most are: the header, what the screen is about, and at the foot what always stays in reach. */
export const Page = ({
  children,
  foot,
  ...header
}: ComponentProps<typeof ScreenHeader> & { children?: ReactNode; foot?: ReactNode }) => (
  <View style={styles.page}>
    <ScreenHeader {...header} />
    <View style={styles.body}>{children}</View>
    {foot && <Foot>{foot}</Foot>}
  </View>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  body: { flex: 1 },
  foot: { flexDirection: 'row', gap: 10 },
})
