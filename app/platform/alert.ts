import { Alert } from 'react-native'

export interface AlertButton {
  text: string
  /** Chosen by whoever turns away from the question. */
  cancels?: boolean
  onPress?: () => void
}

/**
 * The system's own dialog. It lies above everything, also above a full-screen viewer, which the app's own does not.
 * Android closes one by its buttons alone.
 */
export const alert = (title: string, message: string, buttons: AlertButton[] = [{ text: '好' }]) =>
  Alert.alert(
    title,
    message,
    buttons.map(({ text, cancels, onPress }) => ({ text, style: cancels ? 'cancel' : 'default', onPress })),
  )
