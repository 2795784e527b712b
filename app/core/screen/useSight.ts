import { NavigationContext } from '@react-navigation/native'
import { useContext, useEffect } from 'react'
import { phone } from '#/platform/phone'

/**
 * Tells when what is drawn here comes into sight again, and when it goes: another page lies over it, another tab is
 * shown. It also comes into sight when the person has been away from the app.
 */
export const useSight = (tell: (isSeen: boolean) => void) => {
  const navigation = useContext(NavigationContext)
  useEffect(() => {
    const activity = phone.onActivity(state => {
      if (state === 'active' && (navigation?.isFocused() ?? true)) tell(true)
    })
    const ends = [
      () => activity.remove(),
      navigation?.addListener('blur', () => tell(false)),
      navigation?.addListener('focus', () => tell(true)),
    ]
    return () => {
      for (const end of ends) end?.()
    }
  }, [navigation, tell])
}
