import { AccessibilityInfo } from 'react-native'

const { announceForAccessibilityWithOptions } = AccessibilityInfo

/** Tells whoever listens to the screen, after what is being read. */
export const announce = (text: string) => announceForAccessibilityWithOptions(text, { queue: true })
