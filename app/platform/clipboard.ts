import { setStringAsync } from 'expo-clipboard'

export const clipboard = {
  write: (text: string) => setStringAsync(text),
}
