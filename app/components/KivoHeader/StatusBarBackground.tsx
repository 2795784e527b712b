import { StatusBar } from 'expo-status-bar'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Color } from '#/core/theme'
import { os } from '#/platform/os'

/** What lies behind the phone's status bar. Android's has the app's own colour, on which its signs are white. */
export const StatusBarBackground = ({ color }: { color?: string }) => {
  const { top } = useSafeAreaInsets()
  const isAndroid = os === 'android'
  return (
    <>
      <StatusBar style={isAndroid ? 'light' : 'dark'} />
      <View style={{ height: top, backgroundColor: isAndroid ? Color.primary : color }} />
    </>
  )
}
