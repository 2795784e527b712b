import { NavigationContext } from '@react-navigation/native'
import { useContext, useEffect } from 'react'
import { onReconnect } from '#/core/net/reconnect'
import { phone } from '#/platform/phone'

/**
 * Calls back when the screen becomes visible or hidden: by another page, another tab, or the app's return from the
 * background. A regained connection counts as becoming visible.
 */
export const useVisibilityChange = (onChange: (isSeen: boolean) => void) => {
  const navigation = useContext(NavigationContext)
  useEffect(() => {
    const again = () => {
      if (navigation?.isFocused() ?? true) onChange(true)
    }
    const activity = phone.onActivity(state => state === 'active' && again())
    const ends = [
      () => activity.remove(),
      onReconnect(again),
      navigation?.addListener('blur', () => onChange(false)),
      navigation?.addListener('focus', () => onChange(true)),
    ]
    return () => {
      for (const end of ends) end?.()
    }
  }, [navigation, onChange])
}
