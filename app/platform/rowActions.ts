import { createContext } from 'react'
import type { ViewProps } from 'react-native'

/** What else can be done with the row in which something is pressed, for screen readers. */
export const RowActions = createContext<Pick<ViewProps, 'accessibilityActions' | 'onAccessibilityAction'>>({})
