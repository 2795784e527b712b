import type { ComponentRef, RefObject } from 'react'
import type { TextInput, TextInputProps } from 'react-native'

/** Props of a chat input: it grows with its text, and the return key sends without closing the keyboard. */
export const chatInputProps = (send: () => unknown): TextInputProps => ({
  multiline: true,
  returnKeyType: 'send',
  submitBehavior: 'submit',
  onSubmitEditing: () => void send(),
})

/** Grows the field in browsers that cannot do so by CSS. */
export const useGrowth: (field: RefObject<ComponentRef<typeof TextInput> | null>, text: string) => void = () => {}
