import { useEffect, useState } from 'react'
import { Keyboard } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { os } from '#/platform/os'

/** Android tells only afterwards. */
const [shows, hides] =
  os === 'ios' ? (['keyboardWillShow', 'keyboardWillHide'] as const) : (['keyboardDidShow', 'keyboardDidHide'] as const)

/** What a sheet leaves free below itself: the lower edge of the phone, unless the keyboard lies over it. */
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

/** The same for the foot of a screen. On Android scenes end above the system's bar by themselves. */
export const useFooterInset = () => {
  const room = useBottomInset()
  return os === 'ios' ? room : 0
}
