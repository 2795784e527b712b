import { type ReactNode, useMemo } from 'react'
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context'
import { statusBarInset } from '#/core/theme/Styles'

/** Simulates an iPhone's status bar for headers that do not reserve its space themselves. */
export const StatusBarInsetProvider = ({ children }: { children: ReactNode }) => {
  const measured = useSafeAreaInsets()
  const insets = useMemo(() => ({ ...measured, top: measured.top || statusBarInset }), [measured])
  return <SafeAreaInsetsContext value={insets}>{children}</SafeAreaInsetsContext>
}
