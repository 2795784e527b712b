import { AccessibilityInfo } from 'react-native'

const { announceForAccessibilityWithOptions } = AccessibilityInfo

/** Announces a text to screen readers, after what is being read. */
export const announce = (text: string) => announceForAccessibilityWithOptions(text, { queue: true })
