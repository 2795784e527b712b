import { TextInput } from 'react-native'

/** The field that has the cursor. */
export const focusedField = () => TextInput.State.currentlyFocusedInput()
