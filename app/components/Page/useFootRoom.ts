import { useEffect, useState } from 'react'
import { Keyboard } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { os } from '#/platform/os'

/**
 * What the foot of a screen leaves free below itself: an iPhone's lower edge, unless the keyboard lies over it. On
 * Android scenes end above the system's bar by themselves.
 */
export const useFootRoom = () => {
  const { bottom } = useSafeAreaInsets()
  const [isCovered, setCovered] = useState(() => Keyboard.isVisible())
  useEffect(() => {
    const events = [
      Keyboard.addListener('keyboardWillShow', () => setCovered(true)),
      Keyboard.addListener('keyboardWillHide', () => setCovered(false)),
    ]
    return () => {
      for (const event of events) event.remove()
    }
  }, [])
  return os === 'ios' && !isCovered ? bottom : 0
}
