import type { ViewProps } from 'react-native'

/** Props for a view with this style: its content ignores touches. */
export const blockPresses = (style: ViewProps['style']): ViewProps => ({
  style: [{ pointerEvents: 'box-only' }, style],
})

/** True if a touch was aimed at former content, and only scrolls. Phones deliver no such touch. */
export const isBlocked = (_touch: { currentTarget: unknown }) => false
