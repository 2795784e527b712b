import type { ImageStyle } from 'react-native'
import type { Size } from '#/platform/image'

const narrowed = (proportion: number) => {
  if (proportion > 2) return 0.35
  return proportion > 1.3 ? 0.7 : 1
}

/** Adds the height that shows the whole picture to a style with a fixed width; `autoWidth` keeps tall ones small. */
export const inProportion = (style: ImageStyle, { width, height }: Size, autoWidth: boolean): ImageStyle => {
  if (typeof style.width !== 'number') return style
  const proportion = height / width
  const shown = style.width * (autoWidth ? narrowed(proportion) : 1)
  return { ...style, width: shown, height: shown * proportion }
}
