import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Color } from '#/core/theme'
import { os } from '#/platform/os'

/** The buttons at the lower edge of a page, side by side. */
export const BottomBar = ({ children }: { children: ReactNode }) => {
  const { bottom } = useSafeAreaInsets()
  // On Android scenes end above the system's bar by themselves.
  const clear = os === 'ios' ? bottom : 0
  return <View style={[styles.bar, { paddingBottom: Math.max(10, clear) }]}>{children}</View>
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 20,
    paddingTop: 10,
    backgroundColor: Color.white,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Color.line,
  },
})
