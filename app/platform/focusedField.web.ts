import { TextInput } from 'react-native'
import type { focusedField as phone } from './focusedField'

/** The function has another name in React Native Web. */
export const focusedField: typeof phone = () =>
  (TextInput.State as unknown as { currentlyFocusedField: typeof phone }).currentlyFocusedField()
