import type { ViewProps } from 'react-native'

/** Props for a view with this style: its content ignores touches. */
export const blockPresses = (style: ViewProps['style']): ViewProps => ({
  style: [{ pointerEvents: 'box-only' }, style],
})
