import { StatusBar } from 'expo-status-bar'
import type { ReactNode } from 'react'
import { type LayoutChangeEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Styles } from '#/core/theme'
import { os } from '#/platform/os'
import { StatusBarBackground } from './StatusBarBackground'

interface Props {
  /** Replaces the theme's header style. */
  style?: StyleProp<ViewStyle>
  onLayout?: (event: LayoutChangeEvent) => void
  children?: ReactNode
}

const BAR = 44

/** Frame of the bar at the top of nearly every screen. */
export const KivoHeader = ({ style = Styles.header.content, onLayout, children }: Props) => {
  const { top } = useSafeAreaInsets()
  // Grows with large fonts.
  const { height: minHeight = BAR, ...look } = StyleSheet.flatten(style) ?? {}
  const hasOwnInset = look.paddingTop !== undefined
  const inset = os === 'ios' && !hasOwnInset ? { paddingTop: top, minHeight: BAR + top } : { minHeight }
  return (
    <>
      {os === 'android' ? <StatusBarBackground /> : <StatusBar style="dark" />}
      <View style={[styles.row, inset, look]} onLayout={onLayout}>
        {children}
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
})
