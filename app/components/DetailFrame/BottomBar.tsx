import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useFooterInset } from '#/components/Page/useFooterInset'
import { Color } from '#/core/theme'

/** Buttons at the lower edge of a page. A landmark, so that screen readers can skip a long list. */
export const BottomBar = ({ children }: { children: ReactNode }) => (
  <View role="contentinfo" style={[styles.bar, { paddingBottom: Math.max(10, useFooterInset()) }]}>
    {children}
  </View>
)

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
