import { TextInput } from 'react-native'
import type { focusedField as phone } from './focusedField'

/** React Native Web knows it by another name. */
export const focusedField: typeof phone = () =>
  (TextInput.State as unknown as { currentlyFocusedField: typeof phone }).currentlyFocusedField()
