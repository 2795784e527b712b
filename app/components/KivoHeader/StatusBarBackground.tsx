import { StatusBar } from 'expo-status-bar'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Color } from '#/core/theme'
import { os } from '#/platform/os'

/** Background of the phone's status bar. On Android it has the app's colour, with white icons. */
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
