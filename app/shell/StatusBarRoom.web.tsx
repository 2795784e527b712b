import { type ReactNode, useMemo } from 'react'
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context'
import { statusBarInset } from '#/core/theme/Styles'

/** A browser has no status bar. Where most headers leave room for one, as on that iPhone, the others do so, too. */
export const StatusBarRoom = ({ children }: { children: ReactNode }) => {
  const measured = useSafeAreaInsets()
  const insets = useMemo(() => ({ ...measured, top: measured.top || statusBarInset }), [measured])
  return <SafeAreaInsetsContext value={insets}>{children}</SafeAreaInsetsContext>
}
