import type { TextInputProps } from 'react-native'

/** What makes a text field grow with its text, and its return key send. The keyboard stays. */
export const sendingField = (send: () => unknown): TextInputProps => ({
  multiline: true,
  returnKeyType: 'send',
  submitBehavior: 'submit',
  onSubmitEditing: () => void send(),
})
