import { NavigationContext } from '@react-navigation/native'
import { useContext, useEffect } from 'react'
import { onReconnect } from '#/core/net/reconnect'
import { phone } from '#/platform/phone'

/**
 * Tells when what is drawn here comes into sight again, and when it goes: another page lies over it, another tab is
 * shown. It also comes into sight when the person has been away from the app, or the phone from the network.
 */
export const useVisibilityChange = (tell: (isSeen: boolean) => void) => {
  const navigation = useContext(NavigationContext)
  useEffect(() => {
    const again = () => {
      if (navigation?.isFocused() ?? true) tell(true)
    }
    const activity = phone.onActivity(state => state === 'active' && again())
    const ends = [
      () => activity.remove(),
      onReconnect(again),
      navigation?.addListener('blur', () => tell(false)),
      navigation?.addListener('focus', () => tell(true)),
    ]
    return () => {
      for (const end of ends) end?.()
    }
  }, [navigation, tell])
}
