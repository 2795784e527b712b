import { type DimensionValue, type StyleProp, View, type ViewStyle } from 'react-native'
import { Color } from '#/core/theme'

interface Props {
  width: DimensionValue
  height: number
  style?: StyleProp<ViewStyle>
}

/** Placeholder with the size of content that is still loading. */
export const Blank = ({ width, height, style }: Props) => (
  <View style={[{ width, height, borderRadius: 4, backgroundColor: Color.lineDark }, style]} />
)
