import { TextInput } from 'react-native'

/** The focused text field. */
export const focusedField = () => TextInput.State.currentlyFocusedInput()
