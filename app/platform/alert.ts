import { Alert } from 'react-native'

export interface AlertButton {
  text: string
  /** The button for cancelling. */
  cancels?: boolean
  onPress?: () => void
}

/**
 * System dialog. It is above everything, even a full-screen viewer, which covers the app's own dialog. On Android only
 * its buttons close it.
 */
export const alert = (title: string, message: string, buttons: AlertButton[] = [{ text: '好' }]) =>
  Alert.alert(
    title,
    message,
    buttons.map(({ text, cancels, onPress }) => ({ text, style: cancels ? 'cancel' : 'default', onPress })),
  )
