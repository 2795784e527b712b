import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { BottomBar } from '#/components/DetailFrame/BottomBar'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { Color } from '#/core/theme'

/** A screen as most are: the header, what the screen is about, and at the foot what always stays in reach. */
export const Page = ({
  children,
  foot,
  ...header
}: ComponentProps<typeof ScreenHeader> & { children?: ReactNode; foot?: ReactNode }) => (
  <View style={styles.page}>
    <ScreenHeader {...header} />
    <View style={styles.body}>{children}</View>
    {foot && <BottomBar>{foot}</BottomBar>}
  </View>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  body: { flex: 1 },
})
