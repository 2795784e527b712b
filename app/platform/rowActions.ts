import { createContext } from 'react'
import type { ViewProps } from 'react-native'

/** Accessibility actions of the surrounding row. */
export const RowActions = createContext<Pick<ViewProps, 'accessibilityActions' | 'onAccessibilityAction'>>({})
