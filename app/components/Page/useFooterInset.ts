import { useEffect, useState } from 'react'
import { Keyboard } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { os } from '#/platform/os'

/** Android reports the keyboard only after its animation. */
const [shows, hides] =
  os === 'ios' ? (['keyboardWillShow', 'keyboardWillHide'] as const) : (['keyboardDidShow', 'keyboardDidHide'] as const)

/** Bottom inset of a sheet: the system's bar at the lower edge, or 0 while the keyboard covers it. */
export const useBottomInset = () => {
  const { bottom } = useSafeAreaInsets()
  const [isCovered, setCovered] = useState(() => Keyboard.isVisible())
  useEffect(() => {
    const events = [
      Keyboard.addListener(shows, () => setCovered(true)),
      Keyboard.addListener(hides, () => setCovered(false)),
    ]
    return () => {
      for (const event of events) event.remove()
    }
  }, [])
  return isCovered ? 0 : bottom
}

/** Bottom inset of a screen's footer; 0 on Android, where scenes already end above the navigation bar. */
export const useFooterInset = () => {
  const room = useBottomInset()
  return os === 'ios' ? room : 0
}
