import type { ComponentRef, RefObject } from 'react'
import type { TextInput, TextInputProps } from 'react-native'

/** What makes a text field grow with its text, and its return key send. The keyboard stays. */
export const chatInputProps = (send: () => unknown): TextInputProps => ({
  multiline: true,
  returnKeyType: 'send',
  submitBehavior: 'submit',
  onSubmitEditing: () => void send(),
})

/** Sees to it that the field grows with its text where the browser does not. */
export const useGrowth: (field: RefObject<ComponentRef<typeof TextInput> | null>, text: string) => void = () => {}
