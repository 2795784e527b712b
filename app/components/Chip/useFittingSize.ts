import { useState } from 'react'
import type { LayoutChangeEvent } from 'react-native'
import { fittingSize } from './fittingSize'

/** The widths of letters are reckoned, not measured. */
const SPARE = 4

/** The letters of a field in which a text must not be cut: as large as they may be, where it has the room. */
export const useFittingSize = (text: string, largest: number) => {
  const [width, setWidth] = useState(0)
  return {
    size: width && text ? Math.max(12, fittingSize(text, width - SPARE, 1, largest)) : largest,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width),
  }
}
