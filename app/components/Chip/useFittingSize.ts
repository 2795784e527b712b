import { useState } from 'react'
import type { LayoutChangeEvent } from 'react-native'
import { fittingSize } from './fittingSize'

/** Safety margin: character widths are estimated, not measured. */
const SPARE = 4

/** Largest font size at which a field shows its whole text. */
export const useFittingSize = (text: string, largest: number) => {
  const [width, setWidth] = useState(0)
  return {
    size: width && text ? Math.max(12, fittingSize(text, width - SPARE, 1, largest)) : largest,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width),
  }
}
